namespace Drovane.Kit;

/// <summary>
/// A stick on the screen, for the mouse or a finger. It leads the hero while the input manager takes its controls from the screen.
/// </summary>
public class TouchJoystick : Component
{
    private Vector2? _neutral;

    [Authored("How far the knob goes, as a part of half the width of the base.")] public float MaxRange { get; init; } = 1f;

    [Authored("What moves under the finger.")] public Widget? Knob { get; init; }

    /// <summary>Length at most 1.</summary>
    public Vector2 Value { get; private set; }

    /// <summary>How far from its middle a finger counts, in canvas units.</summary>
    public float Range => Require<Widget>().Rect.Width / 2f * MaxRange;

    /// <summary>From here on that place, in canvas units, is the middle; before, its own.</summary>
    public void SetNeutral(Vector2 place) => _neutral = place;

    protected override void OnEnabled() => Release();

    protected override void OnDisabled() => Release();

    protected override void OnPointerDown(PointerEvent e) => Follow(e.Position);

    protected override void OnDrag(PointerEvent e) => Follow(e.Position);

    protected override void OnPointerUp(PointerEvent e) => Release();

    /// <summary>Leans towards a finger there.</summary>
    public void Follow(Vector2 finger)
    {
        var way = Range > 0f ? (finger - (_neutral ?? Position)) / Range : default;
        Move(way.Length() > 1f ? Vector2.Normalize(way) : way);
    }

    /// <summary>Stands upright again.</summary>
    public void Release() => Move(default);

    private void Move(Vector2 value)
    {
        Value = value;
        if (Knob is not null)
            Knob.Object.LocalPosition = value * Range;
        if (InputManager.Instance is { IsMobile: true } input)
            input.PrimaryMovement = value;
    }
}
