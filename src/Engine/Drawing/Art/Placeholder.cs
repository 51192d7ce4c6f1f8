/*
 * Turns an id into an artwork of its own: `For` stacks an ink square, a lighter square and the
 * last section of the id as a path, and `Letters` makes that path from font glyphs, shrunk if need
 * be and centred.
 */
using SkiaSharp;

namespace Drovane.Engine;

/// <summary>What is seen where a drawing is missing: a box with the name that was asked for.</summary>
internal static class Placeholder
{
    private const float Size = 120f;
    private const float LetterSize = 26f;

    private static readonly ArtPaint Back = new() { Fill = new(null, Color.FromHex(0xc9a3d8)) };
    private static readonly ArtPaint Front = new() { Fill = new(null, Color.Ink) };

    public static Artwork For(string id)
    {
        var part = new ArtPart { Name = "", IsPlain = true };
        // The second square covers all but 5 units on each side of this one, which leaves a frame
        // of ink.
        part.Shapes.Add(new(ArtForm.Rect, "", [0f, 0f, Size, Size, 0f], Front));
        part.Shapes.Add(new(ArtForm.Rect, "", [5f, 5f, Size - 10f, Size - 10f, 0f], Back));
        part.Shapes.Add(new(ArtForm.Path, Letters(id[(id.LastIndexOf('/') + 1)..]), [], Front));
        return new Artwork { Id = id, Corner = Vector2.Zero, Size = new(Size), Parts = { part } };
    }

    private static string Letters(string text)
    {
        using var builder = new SKPathBuilder();
        var (font, x) = (Fonts.Named("Text"), 0f);
        foreach (var rune in text.EnumerateRunes())
        {
            if (!font.Find(rune.Value, out var face, out var glyph))
                continue;

            using var sized = face.Sized(LetterSize);
            using var letter = sized.GetGlyphPath(glyph);
            if (letter is not null)
                builder.AddPath(letter, x, 0f);
            // Glyphs without an outline advance too, so a space keeps its width.
            x += face.Advance(glyph) * LetterSize;
        }
        using var line = builder.Detach();
        // A width of 200 gives scale 0.5 and a left offset of 10. If no glyph was found, x is 0
        // and the bound of 1 avoids a division by zero.
        var scale = MathF.Min(1f, (Size - 20f) / MathF.Max(x, 1f));
        line.Transform(SKMatrix.CreateScaleTranslation(scale, scale, (Size - x * scale) / 2f, Size / 2f + LetterSize * scale / 3f));
        return line.ToSvgPathData();
    }
}
