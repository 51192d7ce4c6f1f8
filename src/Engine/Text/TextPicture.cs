using System.Runtime.InteropServices;

namespace Drovane.Engine;

/// <summary>The quads of a text, kept until text, place or size change.</summary>
internal sealed class TextPicture
{
    private readonly List<Quad> _outline = [];
    private readonly List<Quad> _letters = [];
    private readonly List<(Sprite Sprite, Box Box)> _emoji = [];
    private int _generation = -1;
    private float _density;

    /// <summary>The box around the lines, in the owner's units.</summary>
    public Box Box { get; private set; }

    /// <summary>Asks for new quads at the next drawing.</summary>
    public void Forget() => _generation = -1;

    /// <param name="rect">Where the text stands, in the owner's units.</param>
    /// <param name="density">Pixels for one of the owner's units.</param>
    public void Build(TextBlock text, in Box rect, Align align, float size, float outline, float density)
    {
        if (_generation == Atlas.Generation && _density == density)
            return;

        (_generation, _density) = (Atlas.Generation, density);
        _outline.Clear();
        _letters.Clear();
        _emoji.Clear();
        Box = Place(text, rect, align, size);
        for (var i = 0; i < text.Lines.Count; i++)
        {
            var line = text.Lines[i];
            var x = rect.Left + (rect.Width - line.Width * size) * align.Share().X;
            var centre = Box.Top - (i + 0.5f) * TextBlock.LineHeight * size;
            var baseline = MathF.Round((centre - text.CapHeight / 2f * size) * density);
            for (var j = line.Start; j < line.End; j++)
            {
                Add(text.Letters[j], x, baseline, centre, size, outline);
                x += text.Letters[j].Advance * size;
            }
            if (i == text.Lines.Count - 1 && text.Dots is { } dots)
                Add(dots, x, baseline, centre, size, outline);
        }
    }

    /// <summary>Where the lines of a text lie within a rectangle.</summary>
    public static Box Place(TextBlock text, in Box rect, Align align, float size)
    {
        var box = new Vector2(text.Width, text.Lines.Count * TextBlock.LineHeight) * size;
        var corner = rect.Min + (rect.Size - box) * align.Share();
        return new(corner, corner + box);
    }

    /// <param name="tint">Multiplies all colours.</param>
    public void Draw(Painter painter, Matrix3x2 place, Color color, Color outline, Color tint)
    {
        // Pixel on pixel while it stands still: turned or scaled text is on its way.
        if (place is { M11: 1f, M12: 0f })
        {
            var pixels = Atlas.PixelsPerUnit;
            (place.M31, place.M32) = (MathF.Round(place.M31 * pixels) / pixels, MathF.Round(place.M32 * pixels) / pixels);
        }
        foreach (ref readonly var quad in CollectionsMarshal.AsSpan(_outline))
            painter.Quad(quad.Region, quad.Box, place, outline * tint);
        foreach (ref readonly var quad in CollectionsMarshal.AsSpan(_letters))
            painter.Quad(quad.Region, quad.Box, place, (quad.Color ?? color) * tint);
        foreach (var (sprite, box) in _emoji)
            painter.Picture(sprite, box, place, new Tint(tint));
    }

    private void Add(in Letter letter, float x, float baseline, float centre, float size, float outline)
    {
        if (letter.Emoji is { } emoji)
        {
            var side = size * 1.15f;
            _emoji.Add((emoji, Box.Around(new(x + letter.Advance * size / 2f, centre), new(side))));
            return;
        }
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
