namespace Drovane.Run.Hazards;

/// <summary>An area that tells others who enters and leaves.</summary>
public sealed class TriggerCollider : Component
{
    public event Action<Collider>? Entered;

    public event Action<Collider>? Left;

    [Authored("Who counts.")] public LayerMask LayerMask { get; init; }

    protected override void OnTouchBegin(Collider other)
    {
        if (LayerMask.Has(other.Object.Layer))
            Entered?.Invoke(other);
    }

    protected override void OnTouchEnd(Collider other)
    {
        if (LayerMask.Has(other.Object.Layer))
            Left?.Invoke(other);
    }
}
