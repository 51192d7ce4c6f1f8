using SkiaSharp;

namespace Drovane.Engine;

/// <summary>Bakes a drawing that is put together from others, each with its own finish.</summary>
internal static class LayerBaker
{
    // A seal on the corner sticks out a little.
    private const float Margin = 4f;

    public static BakedPixels Bake(Artwork art, in PrintKey key)
    {
        var detail = key.Detail;
        var margin = key.Kind == PrintKind.Exact ? 0f : MathF.Ceiling((Margin + key.Grown) * detail);
        var (width, height) = ((int)(MathF.Round(art.Size.X * detail) + margin * 2f),
            (int)(MathF.Round(art.Size.Y * detail) + margin * 2f));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        foreach (var layer in art.Layers)
            Draw(surface.Canvas, layer, key, margin);
        return Baker.Finish(surface, key, new Box(Vector2.Zero, art.Size).Grown(margin / detail), false);
    }

    private static unsafe void Draw(SKCanvas canvas, ArtLayer layer, in PrintKey key, float margin)
    {
        var detail = key.Detail * layer.Scale;
        var kind = key.Kind == PrintKind.Ink ? PrintKind.Ink : PrintKind.Whole;
        var baked = Baker.Bake(layer.Art, null, new PrintKey(kind, detail, layer.Palette ?? key.Palette, Grown: key.Grown / layer.Scale));
        var corner = layer.Middle * key.Detail - layer.Art.Size * detail / 2f + new Vector2(margin);
        fixed (byte* pixels = baked.Pixels)
        {
            using var image = SKImage.FromPixels(new SKImageInfo(baked.Width, baked.Height, SKColorType.Rgba8888, SKAlphaType.Premul),
                (nint)pixels);
            // Whole pixels: a layer that is moved by half a pixel gets soft.
            canvas.DrawImage(image, MathF.Round(corner.X + baked.Box.Left * detail),
                MathF.Round(corner.Y + (layer.Art.Size.Y - baked.Box.Top) * detail), SKSamplingOptions.Default);
            canvas.Flush();
        }
    }
}
