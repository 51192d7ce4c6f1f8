using Drovane.Model.LiveOps;
using Drovane.Run.Effects;
using Drovane.Services;

namespace Drovane.Run.Combat;

// What hurts a hero by itself: the falling tower, and poisoned air.
public partial class DrovaneCharacter
{
    private double _lastToxicTick;

    /// <summary>Hurts it for the whole run.</summary>
    public DamageOverTimeProperties CustomDamageOverTime { get; set; }

    public void EnableCataclysmDamage() => Perks.IsCataclysm = true;

    private void ApplyToxicRun()
    {
        if (S.PlayerModel.LiveEventsModel.GetEffectiveDetailData<ToxicData>() is not { } air)
            return;

        CustomDamageOverTime = new(DamageOverTimeProperties.InfiniteTicks, air.Damage, air.Interval, DamageOverTimeType.Poison);
        _lastToxicTick = Time.Now;
    }

    private void UpdateCataclysm(float seconds)
    {
        if (Perks.IsCataclysm && CurrentRun?.RoomToRoomState is { } state && (state.CataclysmCooldown -= (int)(seconds * 1000f)) < 0)
        {
            state.CataclysmCooldown = Perks.CataclysmDamageTickInterval;
            DrovaneLevelManager.Instance?.SpawnTowerCataclysm();
            Audio.Play("Cataclysm");
            HurtSilently(Perks.CataclysmPlayerDamage, default);
            ShowCoreGameTextMsg(CoreGameFloatingTextType.DamageNormalToPlayer, $"-{Perks.CataclysmPlayerDamage}", Position, null);
        }

        if (CustomDamageOverTime.TickInterval == 0f || Time.Now - _lastToxicTick <= CustomDamageOverTime.TickInterval)
            return;

        _lastToxicTick = Time.Now;
        HurtSilently(CustomDamageOverTime.Damage, CustomDamageOverTime);
        ShowCoreGameDamageText(GetTextTypeForDamageOverTimeType(CustomDamageOverTime.Type), CustomDamageOverTime.Damage, Position, null);
    }

    // Through every invulnerability, and without a flinch.
    private void HurtSilently(int damage, DamageInfo info)
    {
        if (Health is not { } health)
            return;

        health.InhibitAnimation = true;
        health.Damage(damage, null, info: info, ignoreInvulnerability: true);
        health.InhibitAnimation = false;
    }
}
