namespace Drovane.Engine;

/// <summary>A sprite or a picture from the web, scaled into its rectangle without distortion.</summary>
public sealed class Image : Widget, ITinted, IFilled, IPictured
{
    // The ink around a drawing sticks out of its box.
    private const float Ink = 20f;

    private const float FadeSeconds = 0.1f;

    private WebPicture? _web;

    [Authored("Left empty, nothing is drawn.")]
    public Sprite? Sprite { get; set => Change(ref field, value); }

    [Authored("Tints it.")]
    public Color Color { get; set; } = Color.White;

    [Authored("Without colour.")]
    public bool Grey { get; set; }

    [Authored("The part that is shown, 0 to 1.")]
    public float Fill { get; set => field = Math.Clamp(value, 0f, 1f); } = 1f;

    [Authored("The side from which it fills.")]
    public Align FillFrom { get; set; } = Align.Left;

    [Authored("As large as the sprite itself, whatever the rectangle.")]
    public bool NativeSize { get; set; }

    [Authored("Fills the whole rectangle, whatever its own shape.")]
    public bool Distort { get; set; }

    [Authored("Mirrored left to right.")]
    public bool FlipX { get; set; }

    [Authored("A web address to load the picture from. Until it is there, the sprite is shown.")]
    public string? Url
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (Object is { ActiveInScene: true })
                LoadAsync().WrapErrors();
        }
    }

    public override Vector2 Measure(float width = float.PositiveInfinity) => _web?.Size ?? Sprite?.Size ?? base.Measure(width);

    protected override void OnEnabled() => LoadAsync().WrapErrors();

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        if ((_web?.Size ?? Sprite?.Size) is not { } size || Fill <= 0f)
            return;

        var box = Distort ? Rect : Box.Around(Rect.Center, NativeSize ? size : Fitted(size, Rect.Size));
        var colored = tint with { Color = tint.Color * Color, Grey = Grey || tint.Grey };
        var where = FlipX ? Matrix3x2.CreateScale(-1f, 1f, Rect.Center) * place : place;
        if (Fill < 1f)
            painter.PushClip(Shown(box, place));
        if (_web is not null)
            painter.Quad(_web.Region, box, where, colored.Color);
        else
            painter.Picture(Sprite!, box, where, colored);
        if (Fill < 1f)
            painter.PopClip();
    }

    private static Vector2 Fitted(Vector2 size, Vector2 room) =>
        size.X <= 0f || size.Y <= 0f ? room : size * MathF.Min(room.X / size.X, room.Y / size.Y);

    private async Task LoadAsync()
    {
        var address = Url;
        var loading = string.IsNullOrEmpty(address) ? Task.FromResult<WebPicture?>(null) : WebPictures.Get(address);
        var comesLate = !loading.IsCompleted;
        var picture = await loading;
        // A cell of a list may show somebody else by now.
        if (address != Url || picture == _web || !IsAlive)
            return;

        _web = picture;
        MarkLayout();
        if (comesLate && picture is not null)
            _ = Tween.Fade(Object, 0f, FadeSeconds).From();
    }

    private Box Shown(in Box box, in Matrix3x2 place)
    {
        var hidden = box.Size * (1f - Fill) + new Vector2(Ink);
        var shown = box.Grown(Ink);
        shown = FillFrom switch
        {
            Align.Right => shown with { Min = shown.Min + new Vector2(hidden.X, 0f) },
            Align.Top => shown with { Min = shown.Min + new Vector2(0f, hidden.Y) },
            Align.Bottom => shown with { Max = shown.Max - new Vector2(0f, hidden.Y) },
            _ => shown with { Max = shown.Max - new Vector2(hidden.X, 0f) },
        };
        return Box.Empty.With(Vector2.Transform(shown.Min, place)).With(Vector2.Transform(shown.Max, place));
    }
}
