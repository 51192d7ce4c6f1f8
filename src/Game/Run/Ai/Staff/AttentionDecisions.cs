namespace Drovane.Run.Ai;

// Questions of staff who wait for the right moment.

/// <summary>Somebody walks below it.</summary>
public sealed class AIDecisionDetectBelow : AIDetection
{
    [Authored("How wide it looks.")] public float Width { get; init; } = 1f;

    [Authored("How far down.")] public float Depth { get; init; } = 12f;

    [Authored("What it can't see through.")] public LayerMask ObstaclesLayer { get; init; }

    protected override SceneObject? FindTarget()
    {
        var eyes = Position + DetectionOriginOffset;
        return Physics.CastBox(eyes, new(Width, 0.1f), 0f, -Vector2.UnitY, Depth, TargetLayer, out var hit, but: Character.Object)
            && !IsHidden(hit.Collider)
            && !Physics.Ray(eyes, -Vector2.UnitY, hit.Distance, ObstaclesLayer, out _)
            ? hit.Object : null;
    }
}

/// <summary>The hero aims at it.</summary>
public sealed class AIDecisionIsAimedAt : AIDecision
{
    protected internal override bool Decide() => DrovaneLevelManager.Player?.CurrentTarget == Character;
}

/// <summary>The hero has nobody to shoot at.</summary>
public sealed class AIDecisionIsTooQuiet : AIDecision
{
    protected internal override bool Decide() => DrovaneLevelManager.Instance is { IsTooQuiet: true };
}

/// <summary>The hero waits for everybody to come to him, in a room whose staff does.</summary>
public sealed class AIDecisionIsHeroWaiting : AIDecision
{
    protected internal override bool Decide()
    {
        if (DrovaneLevelManager.Instance is not { IsHeroWaiting: true } || DrovaneLevelManager.Player is not { } hero)
            return false;

        Brain.Target = hero.Object;
        return true;
    }
}

/// <summary>It was hurt a moment ago.</summary>
public sealed class AIDecisionWasHit : AIDecision
{
    private double _lastHit = double.NegativeInfinity;

    [Authored("How long a moment is.")] public float Seconds { get; init; } = 0.3f;

    protected override void Initialization() => Character.Health?.OnHit += Remember;

    protected internal override bool Decide() => Time.Now - _lastHit < Seconds;

    protected override void OnDestroyed() => Character?.Health?.OnHit -= Remember;

    private void Remember() => _lastHit = Time.Now;
}
