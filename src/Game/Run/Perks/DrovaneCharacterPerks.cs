using Drovane.Run.Combat;

namespace Drovane.Run.Perks;

/// <summary>
/// What perks have made of one fighter, by numbers: the perks write them, the fight reads them. Never saved, since every room
/// begins by switching the run's perks on again.
/// </summary>
/// <remarks>
/// Percentages and chances are hundredths of a percent, times seconds, unless the name says otherwise. Of two values for mobs and
/// bosses the target decides.
/// </remarks>
public sealed partial class DrovaneCharacterPerks(DrovaneCharacter character)
{
    /// <summary>Raised for every enemy that dies, but not by its own hand.</summary>
    public event Action<DrovaneCharacter>? OnDeathPerks;

    public DrovaneCharacter Character { get; } = character;

    /// <summary>What perks bring into the room that no helper of their own does.</summary>
    public IPerkSpawns Spawns { get; set; } = IPerkSpawns.None;

    public bool IsHitMarkPerk => HitMarkTargetsCount > 0;

    public bool IsAcclimationPerk => Acclimation is not null;

    public void InvokeOnDeathPerks(DrovaneCharacter dead) => OnDeathPerks?.Invoke(dead);

    /// <summary>While the hero holds Unstoppable, an enemy that is still healthy can't be stopped, slowed or set on fire.</summary>
    public static bool EvaluateUnstoppableCondition(DrovaneCharacter? hero, DrovaneCharacter enemy) =>
        hero is { Perks: { IsUnstoppable: true } perks } && enemy.Health is { MaximumHealth: > 0 } health
        && (long)health.CurrentHealth * 10000 / health.MaximumHealth > perks.UnstoppableBaseHpPercent;

    /// <summary>Makes hostile shots slower. Several add up.</summary>
    public void EnableSlowProjectiles(int percentage)
    {
        SlowProjectilesPercentage = IsSlowProjectilesPerk ? SlowProjectilesPercentage + percentage : percentage;
        IsSlowProjectilesPerk = true;
    }
}
