namespace Drovane.Run.Ai;

public enum DetectMethods
{
    Ray = 0,
    WideRay = 1,
}

public enum DetectionDirections
{
    Front = 0,
    Back = 1,
    Both = 2,
}

/// <summary>Looks straight ahead, or behind itself.</summary>
public sealed class AIDecisionDetectTargetLine : AIDetection
{
    // A wide look begins this part of its length behind the eyes.
    private const float WideShare = 5f;

    [Authored("A thin look or a wide one.")] public DetectMethods DetectMethod { get; init; }

    [Authored("Where it looks.")] public DetectionDirections DetectionDirection { get; init; }

    [Authored("Height of a wide look.")] public float RayWidth { get; init; } = 1f;

    [Authored("How far it sees.")] public float DetectionDistance { get; init; } = 10f;

    [Authored("What it can't see through.")] public LayerMask ObstaclesLayer { get; init; }

    protected override SceneObject? FindTarget()
    {
        var (eyes, ahead) = (FacingEyes, Character.IsFacingRight);
        Hit hit = default;
        // Of two, the one on the right counts.
        if (LooksTo(!ahead) && Look(eyes, -1f, out var left))
            hit = left;
        if (LooksTo(ahead) && Look(eyes, 1f, out var right))
            hit = right;
        if (hit.Collider is null)
            return null;

        var way = hit.Collider.Bounds.Center - eyes;
        return Physics.Ray(eyes, way, way.Length(), ObstaclesLayer, out var wall) && Vector2.Distance(eyes, hit.Point) > wall.Distance
            ? null : hit.Object;
    }

    private bool LooksTo(bool isFront) => DetectionDirection switch
    {
        DetectionDirections.Front => isFront,
        DetectionDirections.Back => !isFront,
        _ => true,
    };

    private bool Look(Vector2 eyes, float side, out Hit hit)
    {
        var direction = new Vector2(side, 0f);
        var size = new Vector2(DetectionDistance / WideShare, RayWidth);
        return (DetectMethod == DetectMethods.WideRay
            ? Physics.CastBox(eyes - direction * (size.X / 2f), size, 0f, direction, DetectionDistance, TargetLayer, out hit)
            : Physics.Ray(eyes, direction, DetectionDistance, TargetLayer, out hit)) && !IsHidden(hit.Collider);
    }
}
