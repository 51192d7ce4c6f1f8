/*
 * Sets the local scale anew with each update from the longer side of a collider looked up once, at
 * the start, from the parent.
 */
namespace Drovane.Run.Rooms;

/// <summary>Keeps as large as the body it hangs on.</summary>
public sealed class ScaleToParent : Component
{
    private Collider? _body;

    [Authored("Times the size of the body.")] public float ScaleFactor { get; init; } = 1f;

    protected override void OnStart() => _body = Object.Parent?.GetAbove<Collider>();

    protected override void OnUpdate(float seconds)
    {
        if (!_body.Exists() || Object.Parent is not { } parent)
            return;

        var size = _body.Bounds.Size;
        var scale = parent.Scale;
        // The parent's scale is divided out: size 4, scale 2 and factor 1 give 2.
        Object.LocalScale = new(MathF.Max(size.X, size.Y) / MathF.Max(scale.X, scale.Y) * ScaleFactor);
    }
}
