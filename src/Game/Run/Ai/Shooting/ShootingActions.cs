using Drovane.Run.Weapons;

namespace Drovane.Run.Ai;

// Other ways to aim and to press the trigger.

/// <summary>Presses the trigger again and again, so that even a weapon for single shots goes on.</summary>
public sealed class AIActionShootAllTheTime : AIAimingAction
{
    private Vector2 _aimDirection;
    private bool _isDelayOver;

    [Authored("Turns to its target first.")] public bool FaceTarget { get; init; } = true;

    [Authored("Aims at its target; else the weapon keeps its aim.")] public bool AimAtTarget { get; init; }

    [Authored("Aims from its own place rather than from the weapon's.")] public bool IsAimOriginAtCharacter { get; init; }

    [Authored("Aims for a frame before the first shot.")] public bool FrameDelayBeforeFirstShoot { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _isDelayOver = !FrameDelayBeforeFirstShoot;
    }

    protected internal override void PerformAction()
    {
        if (FaceTarget && Target is { } faced)
            Face(faced);
        if (AimAtTarget && Target is { } target && Weapon is { } weapon)
            _aimDirection = MiddleOf(target) - (IsAimOriginAtCharacter ? Position : weapon.Position);
        if (_isDelayOver)
            Hands?.ShootStart();
        _isDelayOver = true;
    }

    protected override void OnUpdate(float seconds)
    {
        if (InProgress && AimAtTarget)
            Aim?.SetCurrentAim(_aimDirection);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Hands?.ShootStop();
        if (AimAtTarget)
            Aim?.SetCurrentAim(StraightAhead);
    }
}

/// <summary>Presses the trigger until the weapon answers. Somebody else lets it go.</summary>
public sealed class AIActionShootOnly : AIAimingAction
{
    private bool _hasShot;

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _hasShot = false;
    }

    protected internal override void PerformAction()
    {
        if (_hasShot)
            return;

        Hands?.ShootStart();
        _hasShot = IsWeaponInUse;
    }
}

/// <summary>Aims without shooting.</summary>
public sealed class AIActionAimOnly : AIAimingAction
{
    private Vector2 _aimDirection;

    [Authored("Aims at its target; else in a fixed direction.")] public bool AimAtTarget { get; init; } = true;

    [Authored("Degrees of the fixed direction. One that faces its target counts them from its back.")]
    public float AimDirectionInDegrees { get; init; }

    [Authored("Turns to its target.")] public bool FaceTarget { get; init; } = true;

    [Authored("Without a target it takes the hero.")] public bool ForceAimPlayer { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        if (!AimAtTarget)
            _aimDirection = FixedDirection();
    }

    protected internal override void PerformAction()
    {
        if ((Target ?? (ForceAimPlayer ? DrovaneLevelManager.Player?.Object : null)) is not { } target)
            return;

        var isSeen = !IsHiddenHero(target);
        if (FaceTarget && isSeen)
            Face(target);
        if (!AimAtTarget)
            _aimDirection = FixedDirection();
        else if (isSeen && Weapon is { } weapon)
            _aimDirection = MiddleOf(target) - weapon.Position;
    }

    protected override void OnUpdate(float seconds)
    {
        if (InProgress)
            Aim?.SetCurrentAim(_aimDirection);
    }

    private Vector2 FixedDirection()
    {
        var direction = UtilsMath.Rotate(Vector2.UnitX, AimDirectionInDegrees);
        return FaceTarget && Character.IsFacingRight ? direction * new Vector2(-1f, 1f) : direction;
    }
}

/// <summary>Aims at the ceiling.</summary>
public sealed class AIActionAimUp : AIAimingAction
{
    protected internal override void PerformAction() => Aim?.SetCurrentAim(Vector2.UnitY);
}

/// <summary>Turns its weapon round and round, so that its shots fly in a spiral.</summary>
public sealed class AIActionTurnWeapon : AIAimingAction
{
    private float _angle;

    [Authored("Degrees a second.")] public float TurnSpeed { get; init; } = 100f;

    protected internal override void PerformAction() => _angle += TurnSpeed * Time.Delta;

    protected override void OnUpdate(float seconds)
    {
        if (InProgress)
            Aim?.SetCurrentAim(UtilsMath.Rotate(Vector2.UnitX, _angle));
    }
}

/// <summary>Takes another weapon when its state begins.</summary>
public sealed class AIActionChangeWeapon : AIAimingAction
{
    [Authored("The weapon.", Required = true)] public Weapon? NewWeapon { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Hands?.ChangeWeapon(NewWeapon, NewWeapon?.Object.Name ?? "");
    }

    protected internal override void PerformAction() { }
}

/// <summary>Switches the line of its weapon's sight when its state begins. It stays so.</summary>
public sealed class AIActionSetLaserSight : AIAimingAction
{
    [Authored("On or off.")] public bool State { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Weapon?.Get<DrovaneLaserSight>()?.LaserActive(State);
    }

    protected internal override void PerformAction() { }
}
