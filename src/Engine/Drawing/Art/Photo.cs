using SkiaSharp;

namespace Drovane.Engine;

/// <summary>Pictures made of pixels, which come only from outside the game.</summary>
internal static class Photo
{
    private const int LargestSide = 4096;

    // What is larger is baked coarser, so that it fits the atlas on any screen.
    private const float LargestFineSide = 960f;

    /// <summary>Measures a PNG or JPEG file. Fails with an <see cref="InvalidDataException"/> if it is none.</summary>
    public static Artwork Read(string id, byte[] file)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        if (codec is null || codec.Info.Width is 0 or > LargestSide || codec.Info.Height is 0 or > LargestSide)
            throw new InvalidDataException($"{id}: no picture, or a far too large one");

        var size = new Vector2(codec.Info.Width, codec.Info.Height);
        return new() { Id = id, Corner = Vector2.Zero, Size = size, Photo = file, Fineness = MathF.Min(1f, LargestFineSide / MathF.Max(size.X, size.Y)) };
    }

    public static BakedPixels Bake(Artwork art, in PrintKey key)
    {
        var (width, height) = ((int)MathF.Ceiling(art.Size.X * key.Detail), (int)MathF.Ceiling(art.Size.Y * key.Detail));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var image = SKImage.FromEncodedData(art.Photo);
        surface.Canvas.DrawImage(image, new SKRect(0f, 0f, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return Baker.Finish(surface, key, new(0f, 0f, art.Size.X, art.Size.Y), joins: true);
    }
}
