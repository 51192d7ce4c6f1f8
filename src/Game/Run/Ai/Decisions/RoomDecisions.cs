using Drovane.Kit;
using Drovane.Run.Weapons;

namespace Drovane.Run.Ai;

// Questions about the room and about itself.

public enum JumpDirectionType
{
    Above = 0,
    Below = 1,
}

/// <summary>There is room to jump, or nothing but a plank to fall through.</summary>
public sealed class AIDecisionCanJump : AIDecision
{
    private static readonly LayerMask Planks = PlatformLayers.OneWay;
    private static readonly LayerMask Solids = LayerMask.Of("Platforms, MovingPlatforms, Pushables, ForceFieldPlatforms");

    [Authored("Up or down.")] public JumpDirectionType JumpDirectionType { get; init; }

    [Authored("How far it must be free.")] public float MaxJumpDistance { get; init; } = 1f;

    [Authored("From its place to where that is measured.")] public Vector2 DetectionOriginOffset { get; init; }

    protected internal override bool Decide()
    {
        var from = Character.Position + DetectionOriginOffset;
        return JumpDirectionType == JumpDirectionType.Above
            ? !Physics.Ray(from, Vector2.UnitY, MaxJumpDistance, Solids, out _)
            : !Physics.Ray(from, -Vector2.UnitY, MaxJumpDistance, Solids, out _)
            && Physics.Ray(from, -Vector2.UnitY, MaxJumpDistance, Planks, out _);
    }
}

/// <summary>Its weapon is being used just now.</summary>
public sealed class AIDecisionHasShot : AIDecision
{
    private CharacterHandleWeapon? _hands;

    protected override void Initialization() => _hands = Character.FindAbility<CharacterHandleWeapon>();

    protected internal override bool Decide() => _hands?.CurrentWeapon is { WeaponState.Current: WeaponStates.WeaponUse };
}

public enum ComparisonModes
{
    StrictlyLowerThan = 0,
    LowerThan = 1,
    Equals = 2,
    GreaterThan = 3,
    StrictlyGreaterThan = 4,
}

/// <summary>Asks a counter that all brains of the room share.</summary>
public sealed class AIDecisionIfVariable : AIDecision
{
    [Authored("The counter.", Required = true)] public string Variable { get; init; } = "";

    [Authored("How it must compare.")] public ComparisonModes Comparison { get; init; } = ComparisonModes.Equals;

    [Authored("With what.")] public int Value { get; init; }

    protected internal override bool Decide()
    {
        if (Variable.Length == 0 || DrovaneLevelManager.Instance is not { } room)
            return false;

        var count = room.Blackboard.GetCounter(Variable);
        return Comparison switch
        {
            ComparisonModes.StrictlyLowerThan => count < Value,
            ComparisonModes.LowerThan => count <= Value,
            ComparisonModes.Equals => count == Value,
            ComparisonModes.GreaterThan => count >= Value,
            _ => count > Value,
        };
    }
}

/// <summary>Has been all along its path since this state began.</summary>
public sealed class AIDecisionPathComplete : AIDecision
{
    private PathMover? _path;
    private int _wanted;

    [Authored("Rounds on a path that goes in circles, counted from the beginning.")] public int LoopCountRequired { get; init; } = 1;

    protected override void Initialization() => (_path, _wanted) = (Get<PathMover>(), LoopCountRequired);

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        if (_path is not null)
            _wanted = _path.Cycle switch
            {
                PathCycle.OnlyOnce => _path.LoopsDone + 1,
                // There and back.
                PathCycle.BackAndForth => _path.LoopsDone + 2,
                _ => LoopCountRequired,
            };
    }

    protected internal override bool Decide() => _path?.LoopsDone >= _wanted;
}

public enum PlacementType
{
    Above = 0,
    Below = 1,
    Front = 2,
    Behind = 3,
}

/// <summary>Where its target is. In front and behind are never true.</summary>
public sealed class AIDecisionTargetPlacement : AIDecision
{
    [Authored("Where it must be.")] public PlacementType PlacementType { get; init; }

    [Authored("By how much at least.")] public float MinDistance { get; init; } = 1f;

    [Authored("From its place to where that is measured.")] public Vector2 DetectionOriginOffset { get; init; }

    [Authored("The hero is its target from now on.")] public bool IsPlayerTarget { get; init; } = true;

    protected internal override bool Decide()
    {
        if (IsPlayerTarget)
            Brain.Target = DrovaneLevelManager.Player?.Object;
        if (Target is not { } target)
            return false;

        var above = target.Position.Y - Character.Position.Y - DetectionOriginOffset.Y;
        return PlacementType switch
        {
            PlacementType.Above => above > MinDistance,
            PlacementType.Below => above < -MinDistance,
            _ => false,
        };
    }
}

/// <summary>A perk lies somewhere in the arena.</summary>
public sealed class AIDecisionDetectActiveArenaPerk : AIDecision
{
    private readonly List<Effects.PerkSpawner> _spawners = [];

    protected override void Initialization()
    {
        foreach (var root in Object.Scene?.Roots ?? [])
            root.GetAllBelow(_spawners, inactive: true);
        if (_spawners.Count == 0)
            S.Log.Warning("[AIDecisionDetectActiveArenaPerk] No arena perk spawner found!");
    }

    protected internal override bool Decide()
    {
        foreach (var spawner in _spawners)
            if (spawner.IsPerkActive)
                return true;

        return false;
    }
}
