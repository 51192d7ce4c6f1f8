using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>One element burning on a fighter. It sleeps until something sets it on fire.</summary>
[Order(30)]
public partial class DamageOverTime : Component
{
    private readonly Dictionary<DrovaneCharacter, int> _contributions = new(4);

    public DamageOverTimeProperties Properties { get; set; }

    /// <summary>Where it is seen on the fighter.</summary>
    public SceneObject? EffectParent { get; set; }

    /// <summary>Who set it on fire last.</summary>
    public DrovaneCharacter? Instigator { get; protected set; }

    public int TicksApplied { get; protected set; } = int.MaxValue;

    /// <summary>Ticks are left.</summary>
    public bool IsDamageActive => Properties.Ticks == DamageOverTimeProperties.InfiniteTicks || TicksApplied < Properties.Ticks;

    /// <summary>Ticks are left, and its fighter lives.</summary>
    public bool IsEffectActive => IsDamageActive && Carrier.Health is { CurrentHealth: >= 1 };

    protected DrovaneCharacter Carrier { get; private set; } = null!;

    /// <summary>Notes what somebody adds to the fire. Only the most of each counts, and only while it burns.</summary>
    public void RegisterInstigatorContribution(DrovaneCharacter instigator, int damage)
    {
        if (!IsDamageActive)
            _contributions.Clear();
        if (!_contributions.TryGetValue(instigator, out var before) || damage > before)
            _contributions[instigator] = damage;
    }

    /// <summary>Damage of a tick: the hero and its pets together, or the strongest of all others.</summary>
    public int GetTotalDamageFromContributions()
    {
        var (together, strongest) = (0, 0);
        foreach (var (instigator, damage) in _contributions)
        {
            if (!instigator.Exists())
                continue;

            if (instigator.IsPlayer || instigator.IsCoreFriendlyPet || instigator.IsTempFriendlyPet)
                together += damage;
            else
                strongest = Math.Max(strongest, damage);
        }
        return Math.Max(together, strongest);
    }

    /// <summary>Burns with its present properties, all ticks anew.</summary>
    public virtual void ResetDoT(DrovaneCharacter instigator)
    {
        Instigator = instigator;
        TicksApplied = 0;
    }

    /// <summary>Puts it out.</summary>
    public virtual void Disable() => TicksApplied = int.MaxValue;

    public virtual void SetEffectVisible(bool isVisible) { }

    protected override void OnCreated() => Carrier = Require<DrovaneCharacter>();
}
