namespace Drovane.Kit;

/// <summary>As large as the body it is about: a shield, a ring of light.</summary>
public sealed class ScaleToCollider : Component
{
    [Authored("Larger or smaller than that.")] public float ScaleFactor { get; init; } = 1f;

    public void SetCollider(Collider? collider)
    {
        if (collider is not null)
            Object.LocalScale = collider.Bounds.Size * ScaleFactor;
    }
}
