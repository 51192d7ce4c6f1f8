using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

/// <summary>Hurts as much as its touch says, or as whoever made it works out.</summary>
public sealed class DrovaneInstigator : Component, IDrovaneInstigator
{
    private DamageOnTouch? _touch;
    private int _damage;
    private int _originalDamage;

    [Authored("A setting that replaces the damage of the touch.")] public string DamageCausedConfigOverride { get; init; } = "";

    [Authored("Grows with the health of the room's enemies.")] public bool RoomConfigurationDamageIncrease { get; init; } = true;

    [Authored("Grows with the damage of the room's enemies.")] public bool RoomConfigEnemyDamageIncreaseOverride { get; init; }

    [Authored("Always critical.")] public bool ForceCritical { get; init; }

    [Authored("Its hits may be critical.")] public bool AllowCritical { get; init; } = true;

    [Authored("Hurts like the shots of its fighter.")] public bool ComputeProjectileDamage { get; init; }

    [Authored("With the effect of that fighter's weapon.")] public bool ComputeProjectileDamageWithProjectileModifiers { get; init; }

    [Authored("The damage depends on who is hit.")] public bool IsComputeDamage { get; init; }

    /// <summary>Who is credited with its hits.</summary>
    public DrovaneCharacter? Character { get; set; }

    public Func<TargetTypes, int>? DamageCalculator { get; set; }

    public Func<int, int>? DamageModifier { get; set; }

    public int GetDamage()
    {
        if (_touch?.DamageCaused != _originalDamage)
            RecalculateDamage();
        return _damage;
    }

    public int ComputeDamage(TargetTypes targetType) => DamageCalculator?.Invoke(targetType) ?? 0;

    public int ModifyDamage(int damage) => DamageModifier?.Invoke(damage) ?? damage;

    public void RecalculateDamage()
    {
        _damage = _originalDamage = _touch?.DamageCaused ?? 0;
        var (player, data) = (Maybe.PlayerModel, Maybe.GameData);
        if (data is null)
            return;

        if (DamageCausedConfigOverride != "")
            _damage = data.GetConfig(DamageCausedConfigOverride, _damage);
        if (player?.CoreGameModel is not { } run)
            return;

        var room = data.GetRoomData(player.PlayedWorld, run.CurrentRoomNumber);
        if (RoomConfigurationDamageIncrease)
            _damage += (int)((long)_damage * GetHealthIncrease(player, data, room) / 10000);
        if (RoomConfigEnemyDamageIncreaseOverride)
            _damage += (int)((long)_damage * GetDamageIncrease(player, room) / 10000);
    }

    protected override void OnCreated()
    {
        _touch = Get<DamageOnTouch>();
        RecalculateDamage();
    }

    private static int GetHealthIncrease(PlayerModel player, GameData data, RoomConfigurationData? room)
    {
        var increase = room?.EnemyHpIncrease ?? 0;
        if (IsTowerSettled(player, increase, out var settled))
            return settled;

        if (player.IsTowerModePlayed)
            increase += player.EndlessTowerModel.TowerFloor * data.GetConfig("Tower.NextFloor.EnemyHpIncrease", 0);
        if (RoomDifficulty.Present() is { Event: { } e } difficulty)
            increase += difficulty.Pick(e.EnemyHpIncrease);
        return increase + (player.IsElementalTower ? player.ElementalTowersModel.GetTowerEnemyHpIncreasePercent(player.PlayedWorld) : 0);
    }

    private static int GetDamageIncrease(PlayerModel player, RoomConfigurationData? room)
    {
        var increase = room?.EnemyDamageIncrease ?? 0;
        if (IsTowerSettled(player, increase, out var settled))
            return settled;

        if (player.IsElementalTower)
            increase += player.ElementalTowersModel.GetTowerEnemyDamageIncreasePercent(player.PlayedWorld);
        if (RoomDifficulty.Present() is { Event: { } e } difficulty)
            increase += difficulty.Pick(e.EnemyDamageIncrease)
                + difficulty.GetStage(e.RoomEnemyDamageIncrease, e.RoomEnemyDamageIncrease2, e.RoomEnemyDamageIncrease3,
                    e.RoomEnemyDamageIncrease4);
        return increase;
    }

    // A tower floor with a difficulty of its own leaves nothing to add.
    private static bool IsTowerSettled(PlayerModel player, int increase, out int settled)
    {
        var multiplier = player.IsTowerModePlayed ? LiveEventHelpers.GetEndlessTowerDifficultyMultiplier() : 0f;
        settled = (int)(increase * multiplier);
        return multiplier != 0f;
    }
}
