using System.Runtime.InteropServices;
using SkiaSharp;

namespace Drovane.Engine;

/// <summary>A letter's picture in the atlas and where it lies around the letter's origin, in pixels, y up.</summary>
internal readonly record struct GlyphPicture(Region Region, Box Box);

/// <summary>Letters drawn into the atlas: each once for every size and outline in which it is shown.</summary>
internal static class Glyphs
{
    /// <summary>Small letters have this many pictures, each moved on by a part of a pixel: so they stay sharp and evenly spaced.</summary>
    private const int SubSteps = 4;
    private const float SubStepsUpTo = 48f;

    private static readonly Dictionary<(Face, ushort Glyph, int Size, int Outline, int Step), GlyphPicture> Baked = [];
    private static int _generation;

    /// <summary>The letter at a place on its line, drawn anew only when nobody showed it before.</summary>
    public static GlyphPicture Get(Face face, ushort glyph, float pixels, float outline, float x)
    {
        if (_generation != Atlas.Generation)
        {
            _generation = Atlas.Generation;
            Baked.Clear();
        }

        var steps = pixels <= SubStepsUpTo ? SubSteps : 1;
        var moved = (int)MathF.Round(x * steps);
        var whole = (int)MathF.Floor((float)moved / steps);
        var step = moved - whole * steps;
        var key = (face, glyph, (int)MathF.Round(pixels * 16f), (int)MathF.Round(outline * 16f), step);
        if (!Baked.TryGetValue(key, out var picture))
            Baked[key] = picture = Bake(face, glyph, pixels, outline, (float)step / steps);
        return picture with { Box = picture.Box.Moved(new(whole, 0f)) };
    }

    private static GlyphPicture Bake(Face face, ushort glyph, float pixels, float outline, float move)
    {
        using var font = face.Sized(pixels);
        using var path = font.GetGlyphPath(glyph);
        if (path is null || path.IsEmpty)
            return default;

        var bounds = path.TightBounds;
        bounds.Offset(move, 0f);
        bounds.Inflate(outline / 2f + 1f, outline / 2f + 1f);
        var area = SKRectI.Ceiling(bounds, true);

        using var bitmap = new SKBitmap(new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = SKColors.White,
            Style = outline > 0f ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
            StrokeWidth = outline,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.Clear();
        canvas.Translate(move - area.Left, -area.Top);
        canvas.DrawPath(path, paint);
        canvas.Flush();
        var region = Atlas.Add(area.Width, area.Height, MemoryMarshal.AsBytes(bitmap.GetPixelSpan()));
        return new(region, new(area.Left, -area.Bottom, area.Right, -area.Top));
    }
}
