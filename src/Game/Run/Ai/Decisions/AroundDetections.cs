using Drovane.Kit;

namespace Drovane.Run.Ai;

// In all directions at once. They differ in whether walls count and whether they take turns.

/// <summary>The nearest within a radius, walls or not.</summary>
public sealed class AIDecisionDetectTargetRadius : AIDetection
{
    [Authored("How far it feels.")] public float Radius { get; init; } = 3f;

    protected override SceneObject? FindTarget()
    {
        foreach (var candidate in LookAround(FacingEyes, Radius))
            if (!IsHidden(candidate))
                return candidate.Object;

        return null;
    }
}

/// <summary>The nearest that it can see.</summary>
public sealed class AIDecisionDetectLineOfSight : AIDetection
{
    [Authored("How far it sees.")] public float DetectionDistance { get; init; } = 10f;

    [Authored("What it can't see through.")] public LayerMask ObstaclesLayer { get; init; }

    protected override SceneObject? FindTarget()
    {
        var eyes = Position + DetectionOriginOffset;
        foreach (var candidate in LookAround(eyes, DetectionDistance))
            if (!IsHidden(candidate) && candidate.GetAbove<Character>() is not { Condition.Current: CharacterCondition.Dead }
                && IsInSight(eyes, candidate, DetectionDistance, ObstaclesLayer))
                return candidate.Object;

        return null;
    }
}

/// <summary>Goes through all it finds, nearest first, and then begins anew.</summary>
public abstract class AITurnTakingDetection : AIDetection
{
    private readonly List<SceneObject> _taken = [];

    protected override SceneObject? FindTarget()
    {
        var found = FindNext(isNew: true);
        if (found is not null)
        {
            _taken.Add(found);
            return found;
        }

        _taken.Clear();
        return FindNext(isNew: false);
    }

    // Whoever looks for its own kind does not find itself.
    protected bool MayTake(Collider candidate, bool isNew) =>
        !IsHidden(candidate) && !(isNew && _taken.Contains(candidate.Object)) && !candidate.Object.IsBelow(Character.Object)
            && candidate.Object != Character.Object;

    /// <param name="isNew">None that was taken before.</param>
    protected abstract SceneObject? FindNext(bool isNew);
}

/// <summary>One after the other within a radius.</summary>
public sealed class AIDecisionDetectRadiusUniqueTarget : AITurnTakingDetection
{
    [Authored("How far it feels.")] public float Radius { get; init; } = 3f;

    protected override SceneObject? FindNext(bool isNew)
    {
        foreach (var candidate in LookAround(FacingEyes, Radius))
            if (MayTake(candidate, isNew))
                return candidate.Object;

        return null;
    }
}

/// <summary>One after the other of those it can see. Seeing nobody, it keeps its last one in mind.</summary>
public sealed class AIDecisionDetectLineOfSightUniqueTarget : AITurnTakingDetection
{
    [Authored("How far it sees.")] public float DetectionDistance { get; init; } = 10f;

    [Authored("What it can't see through.")] public LayerMask ObstaclesLayer { get; init; }

    protected override bool ForgetsTarget => false;

    protected override SceneObject? FindNext(bool isNew)
    {
        var eyes = Position + DetectionOriginOffset;
        foreach (var candidate in LookAround(eyes, DetectionDistance))
            if (MayTake(candidate, isNew) && IsInSight(eyes, candidate, DetectionDistance, ObstaclesLayer))
                return candidate.Object;

        return null;
    }
}
