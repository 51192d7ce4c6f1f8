namespace Drovane.Engine;

/// <summary>A number chosen by dragging a knob.</summary>
public sealed class Slider : Panel
{
    private const float KeyStep = 0.05f;

    [Authored("The chosen number.")]
    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(Whole ? MathF.Round(value) : value, Math.Min(Min, Max), Math.Max(Min, Max));
            if (field == value)
                return;

            field = value;
            Changed?.Invoke(value);
        }
    }

    [Authored("At the left end.")]
    public float Min { get; set; }

    [Authored("At the right end.")]
    public float Max { get; set; } = 1f;

    [Authored("Whole numbers only.")]
    public bool Whole { get; set; }

    [Authored("Whether it can be moved.")]
    public bool Can { get; set; } = true;

    [Authored("The part to the left of the knob.")]
    public Look? Filled { get; set; }

    [Authored("Space between the edge and that part.")]
    public float Border { get; set; } = 4f;

    [Authored("The knob: as wide as it is high.")]
    public Look? Knob { get; set; }

    [Authored("How far the knob sticks out above and below.")]
    public float KnobOverlap { get; set; } = 8f;

    public event Action<float>? Changed;

    internal override bool IsControl => true;

    internal override LookState State =>
        !Can ? LookState.Off : Ui.IsPressed(this) ? LookState.Pressed : Ui.IsHovered(this) ? LookState.Hover : LookState.Normal;

    private float Share => Max == Min ? 0f : (Value - Min) / (Max - Min);

    private float KnobSize => Rect.Height + 2f * KnobOverlap;

    internal override bool Takes(PointerStep step) => step is PointerStep.Down or PointerStep.DragBegin or PointerStep.Drag;

    internal override void Hear(PointerStep step, PointerEvent e)
    {
        if (!Can)
            return;

        var room = MathF.Max(1f, Rect.Width - KnobSize);
        var x = Object.ToLocal(e.Position).X - Rect.Left - KnobSize / 2f;
        Value = float.Lerp(Min, Max, Math.Clamp(x / room, 0f, 1f));
    }

    /// <summary>Moves on by keys; false if it has no use for that direction.</summary>
    internal bool Nudge(Vector2 direction)
    {
        if (!Can || direction.X == 0f)
            return false;

        Value += direction.X * (Whole ? 1f : (Max - Min) * KeyStep);
        return true;
    }

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        base.Paint(painter, place, tint);
        var middle = Rect.Left + KnobSize / 2f + (Rect.Width - KnobSize) * Share;
        Filled?.Paint(painter, Rect.Grown(-Border) with { Max = new(middle, Rect.Top - Border) }, place, tint, State);
        Knob?.Paint(painter, Box.Around(new(middle, Rect.Center.Y), new(KnobSize)), place, tint, State);
    }
}
