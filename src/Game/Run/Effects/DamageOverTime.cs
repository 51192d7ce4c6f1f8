using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>One element burning on a fighter. It sleeps until something sets it on fire.</summary>
[Order(30)]
public class DamageOverTime : Component
{
    private readonly Dictionary<DrovaneCharacter, int> _contributions = [];
    private SceneObject? _effect;
    private double _lastTick;

    public DamageOverTimeProperties Properties { get; set; }

    /// <summary>Where it is seen on the fighter.</summary>
    public SceneObject? EffectParent { get; set; }

    /// <summary>Who set it on fire last.</summary>
    public DrovaneCharacter? Instigator { get; private set; }

    public int TicksApplied { get; private set; } = int.MaxValue;

    /// <summary>Ticks are left.</summary>
    public bool IsDamageActive => Properties.Ticks == DamageOverTimeProperties.InfiniteTicks || TicksApplied < Properties.Ticks;

    /// <summary>Ticks are left, and its fighter lives.</summary>
    public bool IsEffectActive => IsDamageActive && Carrier.Health is { CurrentHealth: >= 1 };

    protected DrovaneCharacter Carrier { get; private set; } = null!;

    protected virtual bool IsShown => IsEffectActive;

    /// <summary>What shows it; none for elements without a look.</summary>
    protected virtual string? EffectPool => Properties.Type switch
    {
        DamageOverTimeType.Poison or DamageOverTimeType.Venom => "EnemyDotVFX_Poison",
        DamageOverTimeType.Fire => "EnemyDotVFX_Fire",
        DamageOverTimeType.Electric => "EnemyDotVFX_Electric",
        DamageOverTimeType.Entropy => "EnemyDotVFX_Entropy",
        _ => null,
    };

    /// <summary>Notes what somebody adds to the fire. Only the most of each counts, and only while it burns.</summary>
    public void RegisterInstigatorContribution(DrovaneCharacter instigator, int damage)
    {
        if (!IsDamageActive)
            _contributions.Clear();
        if (!_contributions.TryGetValue(instigator, out var before) || damage > before)
            _contributions[instigator] = damage;
    }

    /// <summary>Damage of a tick: a hero and its pets together, or the strongest of all others.</summary>
    public int GetTotalDamageFromContributions()
    {
        var (together, strongest) = (0, 0);
        foreach (var (instigator, damage) in _contributions)
        {
            if (!instigator.Exists())
                continue;

            if (instigator.IsHero || instigator.IsCombatPet || instigator.IsTempFriendlyPet)
                together += damage;
            else
                strongest = Math.Max(strongest, damage);
        }
        return Math.Max(together, strongest);
    }

    /// <summary>Burns with its present properties, all ticks anew. What burns already keeps its rhythm.</summary>
    public virtual void ResetDoT(DrovaneCharacter instigator)
    {
        (Instigator, TicksApplied) = (instigator, 0);
        SetEffectVisible(true);
    }

    /// <summary>Puts it out, an endless fire too.</summary>
    public virtual void Disable()
    {
        Properties = Properties with { Ticks = 0 };
        SetEffectVisible(false);
    }

    public void SetEffectVisible(bool isVisible)
    {
        if (!isVisible)
        {
            if (_effect.Exists())
                _effect.Active = false;
            _effect = null;
        }
        else if (_effect is null && IsShown && EffectPool is { } pool)
        {
            var parent = EffectParent ?? Object;
            _effect = RunPools.Spawn(pool, parent.Position);
            _effect?.Get<FollowTarget>()?.GoWith(parent);
            _effect?.Get<ScaleToCollider>()?.SetCollider(Carrier.Controller.Collider);
        }
    }

    /// <summary>One tick.</summary>
    protected virtual void ApplyDamage() => Burn(Carrier, Properties.Damage);

    protected void Burn(DrovaneCharacter victim, int damage)
    {
        if (victim.Health is not { } health)
            return;

        var hit = damage > 0 ? DrovaneCharacter.ApplyPvpResilienceModifier(damage) : damage;
        var isFelt = health.IsVulnerable;
        health.InhibitAnimation = true;
        health.Damage(hit, null, info: Properties);
        health.InhibitAnimation = false;
        if (!isFelt)
            return;

        victim.ShowCoreGameDamageText(DrovaneCharacter.GetTextTypeForDamageOverTimeType(Properties.Type), hit, victim.Position,
            victim.Object);
        if (Maybe.PlayerModel?.CoreGameModel is { } run)
            run.RoomToRoomState.EnemyElementalDamageDealt += damage;
    }

    protected override void OnCreated() => Carrier = Require<DrovaneCharacter>();

    protected override void OnDisabled() => SetEffectVisible(false);

    protected override void OnUpdate(float seconds)
    {
        if (!IsEffectActive)
        {
            // The first tick comes one interval after the start.
            _lastTick = Time.Now;
            if (_effect is not null && !IsShown)
                SetEffectVisible(false);
            return;
        }

        if (Time.Now - _lastTick <= Properties.TickInterval)
            return;

        _lastTick = Time.Now;
        // Whom the last tick kills was still burning.
        ApplyDamage();
        TicksApplied++;
    }

    // Only what its instigator gave goes on, or two who touch again and again would burn ever hotter.
    protected override void OnTouchBegin(Collider other)
    {
        if (Properties.Contagious && IsEffectActive && Instigator.Exists()
            && other.Object.Get<DrovaneCharacter>() is { IsEnemy: true } near)
            near.StartDamageOverTime(Properties with { Damage = _contributions.GetValueOrDefault(Instigator) }, Instigator);
    }
}
