using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

// What a state does to its own fighter, mostly by beginning.

/// <summary>Heals itself when its state begins.</summary>
public sealed class AIActionHeal : AIAction
{
    [Authored("Of its full health, in hundredths of a percent.")] public int HealingPercentage { get; init; }

    [Authored("Shows it.")] public Particles? HealingEffect { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        if (Character is not DrovaneCharacter { Health: { } health } fighter)
            return;

        fighter.Heal((int)((long)health.MaximumHealth * HealingPercentage / 10000));
        HealingEffect?.Play();
    }

    protected internal override void PerformAction() { }
}

/// <summary>Ends its own life.</summary>
public sealed class AIActionDie : AIAction
{
    protected internal override void PerformAction() => Character.Health?.Kill();
}

/// <summary>Shows that its state lasts.</summary>
public sealed class AIActionSetAnimation : AIAction
{
    [Authored("True for the animator as long as the state lasts.", Required = true)]
    public string AnimationParameterBoolean { get; init; } = "";

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Character.Animator?.SetBool(AnimationParameterBoolean, true);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Character.Animator?.SetBool(AnimationParameterBoolean, false);
    }

    protected internal override void PerformAction() { }
}

/// <summary>From the beginning of its state every hit on it is critical, or no longer. That outlives the state.</summary>
public sealed class AIActionSetVulnerable : AIAction
{
    [Authored("Whether they are.")] public bool SetVulnerability { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        if (Character is DrovaneCharacter fighter)
            fighter.IsForceCritical = SetVulnerability;
    }

    protected internal override void PerformAction() { }
}

/// <summary>Its shield is down as long as the state lasts.</summary>
public sealed class AIActionLowerShield : AIAction
{
    private Effects.CharacterShield? _shield;

    protected override void Initialization() => _shield = Character.Get<Effects.CharacterShield>();

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _shield?.Enabled = false;
    }

    protected internal override void PerformAction() { }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        _shield?.Enabled = true;
    }
}
