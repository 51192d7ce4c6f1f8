using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Ice: slows its fighter while it ticks, and freezes it.</summary>
public partial class SlowCharacterDamageOverTime : DamageOverTime
{
    public enum SlowdownState
    {
        None = 0,
        Slowdown = 1,
        Frozen = 2,
    }

    /// <summary>Speed that is left, in hundredths of a percent; 0 until something slows it.</summary>
    public int SlowdownPercent { get; set; }

    public SlowdownState SlowdownStateNow { get; protected set; }

    /// <summary>One more freezing shot hit. Enough of them freeze, or luck does.</summary>
    public virtual void OnFreezeShotHit(DrovaneCharacter instigator, FreezeShotCharacterProperties mob, FreezeShotCharacterProperties boss) { }

    /// <summary>Freezes its fighter at once.</summary>
    public virtual void FreezeSelf(DrovaneCharacter instigator, FreezeOverTimeProperties mob, FreezeOverTimeProperties boss) { }

    /// <summary>Freezes its fighter as the perks of that hero can.</summary>
    public void DebugForceFreezeOnHit(DrovaneCharacter hero)
    {
        var (mob, boss) = (hero.Perks.FreezeShotMobProperties, hero.Perks.FreezeShotBossProperties);
        FreezeSelf(hero, new(mob.Duration, mob.Damage), new(boss.Duration, boss.Damage));
    }

    /// <summary>Thaws at once.</summary>
    public virtual void ForceEnd(bool restoreCharacter) => Disable();
}
