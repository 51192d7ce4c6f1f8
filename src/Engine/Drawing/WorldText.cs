namespace Drovane.Engine;

/// <summary>A line of text in the room, hung by its middle.</summary>
public sealed class WorldText : Drawable
{
    private readonly Wording _text = new();
    private readonly TextLines _lines = new();
    private readonly TextPicture _picture = new();
    private (string Shown, string Font, float Size, int Version) _read;

    public WorldText() => (Outline, OutlineWidth) = (Color.Ink, 7f);

    [Authored("What is shown.")] public string Text { get; set; } = "";
    [Authored("The id of a text in the player's language.", Literal = true, IsTextId = true)] public string? Key { get; set; }
    [Authored("Label, Text or Damage.")] public string Font { get; set; } = "Damage";
    [Authored("Height of the letters in world units.")] public float Size { get; set; } = 0.57f;

    /// <summary>Where its letters stand in the room, as long as it is not turned.</summary>
    public Box Area
    {
        get
        {
            Read();
            return Box.Around(Position, _lines.Extent / View.UnitsPerCell * Vector2.Abs(Object.Scale));
        }
    }

    internal override void Draw(Painter painter, in View view)
    {
        Read();
        var size = Size * View.UnitsPerCell;
        var place = Matrix3x2.CreateScale(1f / View.UnitsPerCell) * Object.Matrix * view.FromWorld;
        _picture.Build(_text, _lines, Box.Around(Vector2.Zero, _lines.Extent), Align.Middle, Outline.A > 0f ? OutlineWidth : 0f,
            Screen.PixelsPerUnit);
        _picture.Draw(painter, place, Color, Outline, size * 0.06f, Color.White.WithAlpha(Color.A));
    }

    // The line belongs to the letters and is drawn with them.
    internal override void DrawOutline(Painter painter, in View view) { }

    private void Read()
    {
        var shown = Key is { Length: > 0 } key ? Label.Translate?.Invoke(key, []) ?? key : Text;
        var font = Fonts.Named(Font);
        var now = (shown, Font, Size, font.Version);
        if (_read == now)
            return;

        _read = now;
        _text.Read(shown, font, plain: false, isOutlined: true);
        _lines.Fit(_text, new(float.PositiveInfinity), Size * View.UnitsPerCell, 0f, wrap: false, 0);
        _picture.Forget();
    }
}
