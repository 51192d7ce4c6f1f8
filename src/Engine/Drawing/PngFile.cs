using SkiaSharp;

namespace Drovane.Engine;

internal static class PngFile
{
    /// <summary>A picture with its alpha.</summary>
    public static unsafe byte[] Encode(BakedPixels picture)
    {
        fixed (byte* start = picture.Pixels)
        {
            using var map = new SKPixmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul),
                (nint)start);
            using var data = map.Encode(SKPngEncoderOptions.Default) ?? throw new InvalidOperationException("The picture has no pixels");
            return data.ToArray();
        }
    }

    /// <summary>Writes pixels of red, green, blue and alpha; the alpha is left out.</summary>
    public static unsafe void Write(string file, int width, int height, byte[] pixels)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        fixed (byte* start = pixels)
        {
            using var map = new SKPixmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)start);
            using var data = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4))
                ?? throw new InvalidOperationException($"{width} × {height} pixels can't be saved as a picture");
            using var stream = File.Create(file);
            data.SaveTo(stream);
        }
    }
}
