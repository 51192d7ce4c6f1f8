namespace Drovane.Engine;

/// <summary>Casts, overlaps and touches. Answers are always for present positions.</summary>
public static class Physics
{
    internal static void Step(float seconds) { }

    internal static void Moved(List<Collider> colliders) { }

    internal static void LayerChanging(List<Collider> colliders) { }

    internal static void LayerChanged(List<Collider> colliders) { }

    internal static void EndTouches(Collider collider) { }
}
