using System.Runtime.InteropServices;
using SkiaSharp;

namespace Drovane.Engine;

/// <summary>A picture that came over the network.</summary>
internal sealed class WebPicture(int width, int height, byte[] pixels)
{
    private Region _region;
    private int _generation;

    public Vector2 Size { get; } = new(width, height);

    public Region Region
    {
        get
        {
            if (_generation != Atlas.Generation)
                (_region, _generation) = (Atlas.Add(width, height, pixels), Atlas.Generation);
            return _region;
        }
    }
}

/// <summary>Loads pictures from web addresses. They come from outside, so address, size and time are limited.</summary>
internal static class WebPictures
{
    private const int MostBytes = 4 << 20;
    private const int MostKept = 100;
    private const int MostPixels = 4096;
    private const int ShownPixels = 512;

    private static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(15d), MaxResponseContentBufferSize = MostBytes };
    private static readonly Dictionary<string, Task<WebPicture?>> Kept = [];

    /// <summary>Null when there is no picture at that address; why not is logged once.</summary>
    public static Task<WebPicture?> Get(string address)
    {
        if (Kept.TryGetValue(address, out var known))
            return known;

        if (Kept.Count >= MostKept)
            Kept.Clear();
        return Kept[address] = Load(address);
    }

    private static async Task<WebPicture?> Load(string address)
    {
        try
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
                throw new NotSupportedException("only whole web addresses are loaded");

            var bytes = await Client.GetByteArrayAsync(uri);
            return await Task.Run(() => Decode(bytes));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or NotSupportedException or InvalidDataException)
        {
            Log.Warning($"WebPictures: no picture at '{address}': {error.Message}");
            return null;
        }
    }

    private static WebPicture Decode(byte[] bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("it is no picture");
        var size = codec.Info.Size;
        if (size.Width > MostPixels || size.Height > MostPixels)
            throw new InvalidDataException($"{size.Width} × {size.Height} pixels are too many");

        using var bitmap = SKBitmap.Decode(codec, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new InvalidDataException("it is damaged");
        var scale = Math.Min(1f, (float)ShownPixels / Math.Max(size.Width, size.Height));
        var shown = new SKImageInfo(Math.Max(1, (int)(size.Width * scale)), Math.Max(1, (int)(size.Height * scale)), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var small = bitmap.Resize(shown, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new(shown.Width, shown.Height, MemoryMarshal.AsBytes(small.GetPixelSpan()).ToArray());
    }
}
