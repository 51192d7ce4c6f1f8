namespace Drovane.Kit;

/// <summary>One thing a fighter can do. Its fighter calls the steps, in this order.</summary>
[Order(20)]
public abstract class CharacterAbility : Component
{
    [Authored("May be used.")] public bool AbilityPermitted { get; set; } = true;

    /// <summary>Set up, and so part of the passes.</summary>
    public bool Initialized { get; private set; }

    public Character Character { get; private set; } = null!;

    internal bool TakesPart => Enabled && Initialized;

    protected Controller Controller => Character.Controller;

    protected StateMachine<CharacterCondition> Condition => Character.Condition;

    protected StateMachine<MovementState> Movement => Character.Movement;

    /// <summary>Null for fighters that steer themselves.</summary>
    protected InputManager? Input => Character.Input;

    protected Animator? Animator => Character.Animator;

    /// <summary>Permitted, and its fighter is master of itself.</summary>
    protected bool IsFree => AbilityPermitted && Condition.Current == CharacterCondition.Normal;

    /// <summary>Only with an input.</summary>
    protected internal virtual void HandleInput() { }

    protected internal virtual void EarlyProcessAbility() { }

    protected internal virtual void ProcessAbility() { }

    protected internal virtual void LateProcessAbility() { }

    protected internal virtual void UpdateAnimator() { }

    /// <summary>The fighter turned round.</summary>
    protected internal virtual void Flip() { }

    protected internal virtual void OnHit() { }

    protected internal virtual void OnDeath() { }

    /// <summary>Ends what it was doing: at a new start, after a revival.</summary>
    protected internal virtual void ResetAbility() { }

    protected override void OnCreated() =>
        Character = GetAbove<Character>()
            ?? throw new InvalidOperationException($"{GetType().Name} on {Object.Path} belongs to no Character");

    protected override void OnStart()
    {
        Initialization();
        Initialized = true;
    }

    /// <summary>Once, when all fighters and their neighbours exist.</summary>
    protected virtual void Initialization() { }
}
