using Drovane.Run.Abilities;

namespace Drovane.Run.Combat;

// A hero's attack speed at the moment.
public partial class DrovaneCharacter
{
    private bool _isSoloPlaying;

    private void UpdateAttackSpeedPerks()
    {
        // Without stats a weapon keeps its own pace.
        if (!IsInitialized || HandleWeapon?.CurrentWeapon is not { } weapon)
            return;

        var enemies = DrovaneLevelManager.Instance?.TotalMortalEnemies ?? 0;
        var isSolo = Perks.IsGuitarSolo && enemies == 1;
        if (isSolo && !_isSoloPlaying)
            Audio.Play("PlayerPerkGtrSoloActivate");
        _isSoloPlaying = isSolo;

        var bonus = GetAttackSpeedBonus(enemies) + (isSolo ? Perks.GuitarSoloAttackSpeedIncrease : 0);
        weapon.TimeBetweenUses = MathF.Max(_timeBetweenWeaponUses / MathF.Max(1f + bonus / 10000f, 0.01f), _minTimeBetweenShots);
    }

    private float GetAttackSpeedBonus(int enemies)
    {
        var bonus = 0f;
        if (Perks.IsSustainedFirePerk)
            bonus += MathF.Min((float)(Time.Now - _idleSince) * Perks.SustainedFirePercentagePerSecond, Perks.SustainedFireCap);
        if (Perks.IsStressShotPerk)
            bonus += MissingHealth * Perks.StressShotPercentage;
        if (Perks.IsFieryWings && _jump is CharacterJump jump && jump.IsJumpingOrJustJumped(Perks.FieryWingsDelay))
            bonus += Perks.FieryWingsModifier;
        if (Perks.IsCrowdControlPerk)
            bonus += Perks.CrowdControlPercentage * enemies;
        if (Perks.ZoneComponent is { InTheZone: true })
            bonus += Perks.ZoneAttackSpeedPercentage;
        bonus += Perks.Minigun?.CurrentAttackSpeedIncreasePercentage ?? 0;
        if (Perks.IsRampagePerk)
            bonus += Perks.RampageAttackSpeedIncreasePercent;
        if (Skills.RampageDuration > 0f)
            bonus += Skills.Values.RampageAttackSpeedIncreasePercent;
        if (PowerUps.IsAttackSpeedUp)
            bonus += PowerUps.AttackSpeedUpPercent;
        if (Perks.IsRedBannerPerkActive)
            bonus += Perks.RedBannerAttackSpeedBoost;
        if (Perks.IsCannonShots)
            bonus += Perks.CannonShotAttackSpeedModifier;
        return Perks.IsAimAssist ? bonus - Perks.AimAssistAttackSpeedReduction : bonus;
    }

    /// <summary>0 when whole, 1 when dead.</summary>
    private float MissingHealth => Health is { MaximumHealth: > 0 } health
        ? Math.Clamp((health.MaximumHealth - health.CurrentHealth) / (float)health.MaximumHealth, 0f, 1f)
        : 0f;
}
