namespace Drovane.Kit;

/// <summary>A stick on the screen, for the mouse or a finger. It leads the hero while the input manager takes its controls from the screen.</summary>
public class TouchJoystick : Component
{
    private Vector2? _neutral;

    [Authored("How far the knob goes, as a part of half the width of the base.")] public float MaxRange { get; init; } = 1f;

    [Authored("What moves under the finger.")] public Widget? Knob { get; init; }

    /// <summary>Length at most 1.</summary>
    public Vector2 Value { get; private set; }

    private float Range => Require<Widget>().Rect.Width / 2f * MaxRange;

    /// <summary>From here on that place, in canvas units, is the middle; before, its own.</summary>
    public void SetNeutral(Vector2 place) => _neutral = place;

    protected override void OnEnabled() => Release();

    protected override void OnDisabled() => Release();

    protected override void OnPointerDown(PointerEvent e) => Follow(e);

    protected override void OnDrag(PointerEvent e) => Follow(e);

    protected override void OnPointerUp(PointerEvent e) => Release();

    private void Follow(PointerEvent e)
    {
        var way = Range > 0f ? (e.Position - (_neutral ?? Position)) / Range : default;
        Move(way.Length() > 1f ? Vector2.Normalize(way) : way);
    }

    private void Release() => Move(default);

    private void Move(Vector2 value)
    {
        Value = value;
        if (Knob is not null)
            Knob.Object.LocalPosition = value * Range;
        if (InputManager.Instance is { IsMobile: true } input)
            input.PrimaryMovement = value;
    }
}
