/*
 * Bakes a drawing, or one part of it, into RGBA pixels at the detail its key asks for. Bake picks
 * a rectangle, sets up a canvas in units of the drawing, lets Draw lay outer ink and then bodies
 * on it, and has Finish copy the pixels out. A body that isn't plain is first drawn flat into an
 * image of the same size, from which shade and light are cut as crescents. Drawings made of layers
 * go to LayerBaker instead. Surfaces and pens are made anew for the call, and the fields here
 * don't change.
 */
using SkiaSharp;

namespace Drovane.Engine;

/// <summary>Pixels made from a drawing, and the rectangle they cover in its units: from its lower left corner, upwards.</summary>
/// <param name="Joins">Others follow at its edges without a seam.</param>
internal sealed record BakedPixels(int Width, int Height, byte[] Pixels, Box Box, bool Joins);

/// <summary>Turns the flat shapes of a drawing into its finished look: ink, shade and light. Works on any thread.</summary>
internal static class Baker
{
    /// <summary>
    /// In units of the drawing, on every side of a shape, before the ink factor of the artwork:
    /// with a factor of 1.5 it is 10.2.
    /// </summary>
    public const float OuterInk = 6.8f;
    private const float InnerInk = 3.2f;

    private static readonly SKColor ShadeColor = new(0x6b, 0x4a, 0x9e);
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    public static BakedPixels Bake(Artwork art, ArtPart? only, in PrintKey key)
    {
        if (art.Layers.Count > 0)
            return LayerBaker.Bake(art, key);

        IReadOnlyList<ArtPart> parts = only is null ? art.Parts : [only];
        var view = new SKRect(art.Corner.X, art.Corner.Y, art.Corner.X + art.Size.X, art.Corner.Y + art.Size.Y);
        // These kinds keep to the visible rectangle and cut off what sticks out, so that
        // neighbours can join; others grow to hold all ink and blur.
        var isExact = key.Kind is PrintKind.Exact or PrintKind.Cover;
        var box = OnPixels(isExact ? view : BoundsOf(art, parts, key.Grown), view, key.Detail);
        // Box edges lie on whole pixels, but the product may come out a hair below, which a plain
        // cast would turn into one pixel less.
        var (width, height) = ((int)MathF.Round(box.Width * key.Detail), (int)MathF.Round(box.Height * key.Detail));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        // Scale before Translate means that a point is moved first and then scaled: at detail 2
        // with the box starting at -10, x of 5 lands on pixel 30.
        canvas.Scale(key.Detail);
        canvas.Translate(-box.Left, -box.Top);
        Draw(canvas, art, parts, key, box);
        // Turns y around, to count from the bottom of the view. If that ends at 100 and the box at
        // 107, its lower edge becomes -7.
        return Finish(surface, key, new(box.Left - view.Left, view.Bottom - box.Bottom, box.Right - view.Left, view.Bottom - box.Top),
            isExact);
    }

    /// <summary>Takes the pixels out of a surface.</summary>
    public static BakedPixels Finish(SKSurface surface, in PrintKey key, in Box box, bool joins)
    {
        using var image = surface.PeekPixels();
        // The span points into memory of the surface, which the caller disposes of, so the pixels
        // must be copied.
        var pixels = image.GetPixelSpan().ToArray();
        if (key.Grey)
            TurnGrey(pixels);
        return new(image.Width, image.Height, pixels, box, joins);
    }

    private static void Draw(SKCanvas canvas, Artwork art, IReadOnlyList<ArtPart> parts, in PrintKey key, SKRect box)
    {
        var pen = new ArtPen(canvas, key.Palette);
        if (key.Kind == PrintKind.Ink)
        {
            foreach (var part in parts)
                pen.Ink(part.Shapes, (part.IsPlain ? 0f : OuterInk * art.Ink) + key.Grown, Color.White, part.Blur);
            return;
        }

        // Outer ink of all parts comes before the first body. Drawn part by part, it would lie
        // thickly over the parts behind; so bodies cover it, and the thinner inner ink is what
        // separates them.
        if (key.Kind != PrintKind.Body)
            foreach (var part in parts)
                if (!part.IsPlain)
                    pen.Ink(part.Shapes, OuterInk * art.Ink, Color.Ink);
        foreach (var part in parts)
            DrawBody(canvas, pen, art, part, key, box);
    }

    private static void DrawBody(SKCanvas canvas, ArtPen pen, Artwork art, ArtPart part, in PrintKey key, SKRect box)
    {
        if (part.IsPlain)
        {
            pen.Shapes(part.Shapes, part.Blur);
            pen.Shapes(part.Top, part.Blur);
            return;
        }

        if (part.HasInnerInk)
            pen.Ink(part.Shapes, InnerInk * art.Ink, Color.Ink);
        using (var flat = Flat(part, key, box))
        {
            canvas.Save();
            // The flat image already has the size and scale of the canvas, so it goes on pixel for
            // pixel. Restore brings the units back for the face.
            canvas.ResetMatrix();
            canvas.DrawImage(flat, 0f, 0f, Smooth);
            var size = ArtPen.Bounds(part.Shapes);
            // Depth follows the size of the part: 100 by 100 gives 13 units, 20 by 20 is raised to
            // 4, and 400 by 400 is held at 34. Detail turns it into pixels, as the matrix is reset
            // here.
            var depth = Math.Clamp(0.13f * MathF.Sqrt(size.Width * size.Height), 4f, 34f) * part.Shade * key.Detail;
            Shade(canvas, flat, art.Light * depth);
            // The minus moves the copy away from the light, so the rim left over faces it; the
            // shade lies opposite.
            Lighten(canvas, flat, art.Light * depth * -0.38f);
            canvas.Restore();
        }
        pen.Shapes(key.OtherFace ? part.OtherTop : part.Top, 0f);
    }

    private static SKImage Flat(ArtPart part, in PrintKey key, SKRect box)
    {
        var (width, height) = ((int)MathF.Round(box.Width * key.Detail), (int)MathF.Round(box.Height * key.Detail));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        // Must match the setup in Bake, or body and ink would drift apart. What no shape covers
        // stays transparent, and Crescent uses that as its mask.
        surface.Canvas.Scale(key.Detail);
        surface.Canvas.Translate(-box.Left, -box.Top);
        new ArtPen(surface.Canvas, key.Palette).Shapes(part.Shapes, 0f);
        return surface.Snapshot();
    }

    // First the colour times itself, so that greens and yellows stay what they are, then a common violet.
    private static void Shade(SKCanvas canvas, SKImage flat, Vector2 shift)
    {
        Crescent(canvas, flat, shift, null, SKBlendMode.Multiply, 0.42f);
        Crescent(canvas, flat, shift, ShadeColor, SKBlendMode.Multiply, 0.42f);
    }

    private static void Lighten(SKCanvas canvas, SKImage flat, Vector2 shift)
    {
        // Soft light leaves black as it is; the screen pass lifts dark colours too.
        Crescent(canvas, flat, shift, SKColors.White, SKBlendMode.SoftLight, 0.5f);
        Crescent(canvas, flat, shift, SKColors.White, SKBlendMode.Screen, 0.22f);
    }

    /// <summary>Lays on the part without its own shifted copy: the rim that is left on one side.</summary>
    private static void Crescent(SKCanvas canvas, SKImage flat, Vector2 shift, SKColor? color, SKBlendMode blend, float strength)
    {
        using var layer = new SKPaint { BlendMode = blend, Color = SKColors.White.WithAlpha((byte)(strength * 255f)) };
        using var filter = color is { } c ? SKColorFilter.CreateBlendMode(c, SKBlendMode.SrcIn) : null;
        using var fill = new SKPaint { ColorFilter = filter };
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut };
        // The layer keeps the cut from erasing what is on the canvas already. Blend and strength
        // take effect when Restore lays the finished rim down.
        canvas.SaveLayer(layer);
        canvas.DrawImage(flat, 0f, 0f, Smooth, fill);
        canvas.DrawImage(flat, shift.X, shift.Y, Smooth, cut);
        canvas.Restore();
    }

    private static SKRect BoundsOf(Artwork art, IReadOnlyList<ArtPart> parts, float grown)
    {
        var bounds = SKRect.Empty;
        foreach (var part in parts)
        {
            // Both faces count, whichever is drawn, so that the box stays the same when the
            // expression changes.
            var box = ArtPen.Bounds([.. part.Shapes, .. part.Top, .. part.OtherTop]);
            // A blur has practically faded out after three times its value: plain shapes with blur
            // 2 get 6 units of margin.
            var margin = (part.IsPlain ? 0f : OuterInk * art.Ink) + grown + part.Blur * 3f;
            box.Inflate(margin, margin);
            bounds = bounds.IsEmpty ? box : SKRect.Union(bounds, box);
        }
        return bounds;
    }

    // Whole pixels, counted from the corner of the drawing, so that upright edges stay sharp.
    private static SKRect OnPixels(SKRect box, SKRect view, float detail)
    {
        // The 0.01 forgives rounding errors: a right edge at pixel 10.004 stays at 10 instead of
        // taking another column. At detail 2, a left edge 6.8 units outside the view moves out to
        // 7.
        return new(
            view.Left + MathF.Floor((box.Left - view.Left) * detail + 0.01f) / detail,
            view.Top + MathF.Floor((box.Top - view.Top) * detail + 0.01f) / detail,
            view.Left + MathF.Max(1f, MathF.Ceiling((box.Right - view.Left) * detail - 0.01f)) / detail,
            view.Top + MathF.Max(1f, MathF.Ceiling((box.Bottom - view.Top) * detail - 0.01f)) / detail);
    }

    private static void TurnGrey(Span<byte> pixels)
    {
        // The weights add up to 256, so the shift brings white back to 255; a green of 200 becomes
        // 142. Alpha, the fourth byte, is left alone.
        for (var i = 0; i < pixels.Length; i += 4)
            pixels[i] = pixels[i + 1] = pixels[i + 2] = (byte)((pixels[i] * 54 + pixels[i + 1] * 183 + pixels[i + 2] * 19) >> 8);
    }
}
