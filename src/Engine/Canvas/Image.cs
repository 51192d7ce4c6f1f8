namespace Drovane.Engine;

/// <summary>A sprite, scaled into its rectangle without distortion.</summary>
public class Image : Widget, ITinted, IFilled, IPictured
{
    [Authored("Left empty, nothing is drawn.")]
    public Sprite? Sprite { get; set => Change(ref field, value); }

    [Authored("Tints it.")]
    public Color Color { get; set; } = Color.White;

    [Authored("The part that is shown, 0 to 1.")]
    public float Fill { get; set => field = Math.Clamp(value, 0f, 1f); } = 1f;

    [Authored("The side from which it fills.")]
    public Align FillFrom { get; set; } = Align.Left;

    [Authored("As large as the sprite itself, whatever the rectangle.")]
    public bool NativeSize { get; set; }

    [Authored("Fills the whole rectangle, whatever its own shape.")]
    public bool Distort { get; set; }

    public override Vector2 Measure(float width = float.PositiveInfinity) => Sprite?.Size ?? base.Measure(width);

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        if (Sprite is null || Fill <= 0f)
            return;

        var box = Distort ? Rect : Box.Around(Rect.Center, NativeSize ? Sprite.Size : Fitted(Sprite.Size, Rect.Size));
        var colored = tint with { Color = tint.Color * Color };
        if (Fill < 1f)
            painter.PushClip(Shown(box, place));
        painter.Picture(Sprite, box, place, colored);
        if (Fill < 1f)
            painter.PopClip();
    }

    private static Vector2 Fitted(Vector2 size, Vector2 room) =>
        size.X <= 0f || size.Y <= 0f ? room : size * MathF.Min(room.X / size.X, room.Y / size.Y);

    private Box Shown(Box box, in Matrix3x2 place)
    {
        var hidden = box.Size * (1f - Fill);
        box = FillFrom switch
        {
            Align.Right => box with { Min = box.Min + new Vector2(hidden.X, 0f) },
            Align.Top => box with { Min = box.Min + new Vector2(0f, hidden.Y) },
            Align.Bottom => box with { Max = box.Max - new Vector2(0f, hidden.Y) },
            _ => box with { Max = box.Max - new Vector2(hidden.X, 0f) },
        };
        return Box.Empty.With(Vector2.Transform(box.Min, place)).With(Vector2.Transform(box.Max, place));
    }
}
