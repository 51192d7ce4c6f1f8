using System.Runtime.InteropServices;

namespace Drovane.Engine;

/// <summary>The quads of a text, kept until text, place or size change.</summary>
internal sealed class TextPicture
{
    private const float EmojiSize = 1.15f;

    private readonly List<Quad> _outline = [];
    private readonly List<Quad> _letters = [];
    private readonly List<(Sprite Sprite, Box Box)> _emoji = [];
    private int _generation = -1;
    private float _density;
    private Box _rect;

    /// <summary>Asks for new quads at the next drawing.</summary>
    public void Forget() => _generation = -1;

    /// <param name="rect">Where the text stands, in the owner's units.</param>
    /// <param name="density">Pixels for one of the owner's units.</param>
    public void Build(Wording text, TextLines lines, in Box rect, Align align, float outline, float density)
    {
        if (_generation == Atlas.Generation && _density == density && _rect == rect)
            return;

        _generation = Atlas.Generation;
        _density = density;
        _rect = rect;
        _outline.Clear();
        _letters.Clear();
        _emoji.Clear();
        var box = lines.Place(rect, align);
        for (var i = 0; i < lines.Lines.Count; i++)
        {
            var line = lines.Lines[i];
            var (x, centre) = lines.Begin(i, box, align);
            var baseline = MathF.Round((centre - text.CapHeight / 2f * lines.Size) * density);
            for (var j = line.Start; j < line.End; j++)
            {
                Add(text.Letters[j], x, baseline, centre, lines.Size, outline);
                x += text.Letters[j].Advance * lines.Size;
            }
            if (i == lines.Lines.Count - 1 && lines.Dots is { } dots)
                Add(dots, x, baseline, centre, lines.Size, outline);
        }
    }

    /// <param name="drop">How far the outline is drawn out downwards.</param>
    /// <param name="tint">Multiplies all colours.</param>
    public void Draw(Painter painter, Matrix3x2 place, Color color, Color outline, float drop, Color tint)
    {
        // Pixel on pixel while it stands still: turned or scaled text is on its way.
        if (place is { M11: 1f, M12: 0f })
        {
            var pixels = Screen.PixelsPerUnit;
            (place.M31, place.M32) = (MathF.Round(place.M31 * pixels) / pixels, MathF.Round(place.M32 * pixels) / pixels);
        }
        if (drop > 0f)
            Draw(painter, _outline, Matrix3x2.CreateTranslation(0f, -drop) * place, outline, tint);
        Draw(painter, _outline, place, outline, tint);
        Draw(painter, _letters, place, color, tint);
        foreach (var (sprite, box) in _emoji)
            painter.Picture(sprite, box, place, new Tint(tint));
    }

    private static void Draw(Painter painter, List<Quad> quads, in Matrix3x2 place, Color color, Color tint)
    {
        foreach (ref readonly var quad in CollectionsMarshal.AsSpan(quads))
            painter.Quad(quad.Region, quad.Box, place, (quad.Color ?? color) * tint);
    }

    private void Add(in Letter letter, float x, float baseline, float centre, float size, float outline)
    {
        if (letter.Emoji is { } emoji)
            _emoji.Add((emoji, Box.Around(new(x + letter.Advance * size / 2f, centre), new(size * EmojiSize))));
        if (letter.Face is not { } face || letter.Break == Break.Space)
            return;

        if (outline > 0f)
            Add(_outline, Glyphs.Get(face, letter.Glyph, size * _density, outline * _density, x * _density), baseline, null);
        Add(_letters, Glyphs.Get(face, letter.Glyph, size * _density, 0f, x * _density), baseline, letter.Color);
    }

    private void Add(List<Quad> quads, in GlyphPicture picture, float baseline, Color? color)
    {
        var box = picture.Box.Moved(new(0f, baseline));
        if (box.Width > 0f)
            quads.Add(new(picture.Region, new(box.Min / _density, box.Max / _density), color));
    }

    private readonly record struct Quad(Region Region, Box Box, Color? Color);
}
