using Drovane.Data;
using Drovane.Model.Run;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// What follows from its stats. Worked out when it is set up, and whenever they change.
public partial class DrovaneCharacter
{
    private static readonly ConfigValue<int> PetBonusPerPerk = new("PetAttackBonusGivenByPlayer", 0);

    private float _minTimeBetweenShots;
    private float _timeBetweenWeaponUses = 1f;
    private readonly float[] _paces = Array.ConvertAll(Enum.GetValues<PaceReason>(), static _ => 1f);

    /// <summary>Only heroes have their health from their stats.</summary>
    public void UpdateMaximumHealth(bool updateBar)
    {
        if (Health is not { } health)
            return;

        health.MaximumHealth = (StatsCalculator as DrovaneStatsCalculator)?.GetHitPoints() ?? 0;
        if (Perks.IsCorrupted)
        {
            health.MaximumHealth = Math.Max(health.MaximumHealth - (CurrentRun?.CorruptionPerkMaxHpReduction ?? 0), 1);
            health.CurrentHealth = Math.Min(health.CurrentHealth, health.MaximumHealth);
            // Perks that are yet to be switched on again give their part of what he came in with.
            if (!_isReplayingPerks)
                health.InitialHealth = Math.Min(health.InitialHealth, health.MaximumHealth);
        }

        health.OverHealthConversionPercent = StatsCalculator?.GetStatAbsolute(ModifierTypes.OverHealthConversion) ?? 0;
        if (health.CurrentOverHealth > 0 && health.CurrentHealth < health.MaximumHealth)
        {
            var moved = Math.Min(health.MaximumHealth - health.CurrentHealth, health.CurrentOverHealth);
            health.CurrentHealth += moved;
            health.CurrentOverHealth -= moved;
        }

        if (updateBar)
            health.UpdateHealthBar(true);
    }

    public void UpdateDamage()
    {
        if (CurrentRun is { } run)
            ProjectileBaseDamage = Role switch
            {
                DrovaneCharacterContextType.CoreFriendlyPet => run.PetBaseDamage,
                DrovaneCharacterContextType.EnemyPlayer => run.EnemyPlayerBaseDamage,
                DrovaneCharacterContextType.EnemyPlayerPet => run.EnemyPlayerPetBaseDamage,
                _ => run.BaseDamage,
            };
    }

    public void UpdateAttackSpeed()
    {
        // Shots in a thousand seconds.
        var speed = StatsCalculator?.GetStat(ModifierTypes.AttackSpeed) ?? 0;
        _timeBetweenWeaponUses = MathF.Max(speed == 0 ? 1f : 1000f / speed, _minTimeBetweenShots);
        if (HandleWeapon?.CurrentWeapon is { } weapon)
            weapon.TimeBetweenUses = _timeBetweenWeaponUses;
    }

    public void UpdateMovementSpeed() => SetPace(PaceReason.Stats, 1f + GetPercentage(ModifierTypes.MovementSpeed) / 10000f);

    /// <summary>The one way to make it faster or slower. Each reason has a factor of its own, and nobody undoes another's.</summary>
    public void SetPace(PaceReason reason, float factor)
    {
        if (_paces[(int)reason] == factor)
            return;

        _paces[(int)reason] = factor;
        var pace = 1f;
        foreach (var each in _paces)
            pace *= each;
        _movement?.SpeedMultiplier = pace;
        _flight?.SpeedMultiplier = pace;
        _crawl?.SpeedMultiplier = pace;
    }

    /// <summary>The more perks the hero has, the stronger its pet. Each call adds again.</summary>
    public void UpdatePetDamageWithPlayerPerks() =>
        ProjectileBaseDamage +=
            (int)((long)PetBonusPerPerk.Value * (CurrentRun?.PerksKnownToPet ?? 0)).ApplyPercentage(ProjectileBaseDamage);

    /// <summary>The player has chosen the perks that an event begins with.</summary>
    public void OnEventStartPerksPicked()
    {
        if (!IsPlayer)
            return;

        CurrentRun?.PerksKnownToPet = CurrentRun.PerksPickedInRunCount;
        DrovaneLevelManager.FriendlyPetCharacter.OrNull()?.UpdatePetDamageWithPlayerPerks();
    }

    /// <summary>What perks owe it from before its maximum was known. True if it was healed.</summary>
    private bool UpdateInitialHealthAfterPerks(RoomToRoomState state)
    {
        var owed = state.HealthPerkReminder;
        state.HealthPerkReminder = 0;
        if (owed == 0 || Health is not { } health)
            return false;

        var excess = health.InitialHealth + owed - health.MaximumHealth;
        health.InitialHealth = Math.Min(health.InitialHealth + owed, health.MaximumHealth);
        if (excess > 0 && health.OverHealthEnabled)
            health.InitialOverHealth = Math.Min(health.MaximumHealth,
                health.InitialOverHealth + excess.ApplyPercentage(health.OverHealthConversionPercent));
        return owed > 0;
    }

    private int GetPercentage(ModifierTypes type, TargetTypes target = TargetTypes.All) =>
        StatsCalculator?.GetStatPercentage(type, target) ?? 0;

    private int GetStat(ModifierTypes type, int startValue = 0) => StatsCalculator?.GetStat(type, startValue) ?? startValue;
}
