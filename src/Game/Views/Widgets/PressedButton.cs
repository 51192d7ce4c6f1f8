namespace Drovane.Views;

/// <summary>Gives way a little while it is pressed. For what has no look that sinks, such as icons.</summary>
public sealed class PressedButton : Component
{
    [Authored("What shrinks. Left out: itself.")] public SceneObject? Target { get; init; }
    [Authored("Its size while it is pressed.")] public float PressScalePercent { get; init; } = 90f;
    [Authored("How long it takes.")] public float Seconds { get; init; } = 0.1f;

    private Vector2? _size;

    protected override void OnPointerDown(PointerEvent e)
    {
        if (Get<Button>() is not { Can: false })
            ScaleTo(PressScalePercent / 100f);
    }

    protected override void OnPointerUp(PointerEvent e) => ScaleTo(1f);

    private void ScaleTo(float share)
    {
        var target = Target ?? Object;
        _size ??= target.LocalScale;
        Tween.Scale(target, _size.Value * share, Seconds);
    }
}
