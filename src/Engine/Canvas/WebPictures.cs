using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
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
public static class WebPictures
{
    private const int MostBytes = 4 << 20;
    private const int MostKept = 100;
    private const int MostPixels = 4096;
    private const int ShownPixels = 512;
    private const string Suffix = ".webpicture";

    private static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(15d), MaxResponseContentBufferSize = MostBytes };
    private static readonly Dictionary<string, Task<WebPicture?>> Kept = [];

    /// <summary>Keeps their files for the next start of the program. Null keeps none.</summary>
    public static string? Folder { get; set; }

    /// <summary>What this class has stored in the folder, and nothing else that may lie there.</summary>
    public static IEnumerable<string> StoredFiles() => Directory.Exists(Folder) ? Directory.GetFiles(Folder, "*" + Suffix + "*") : [];

    /// <summary>Loads a picture before an image asks for it. One that couldn't be had is tried again: the network may be back.</summary>
    public static void Preload(string address) => PreloadAsync(address).WrapErrors();

    /// <summary>Null when there is no picture at that address; why not is logged once.</summary>
    internal static Task<WebPicture?> Get(string address)
    {
        if (Kept.TryGetValue(address, out var known))
            return known;

        if (Kept.Count >= MostKept)
            Kept.Clear();
        return Kept[address] = Load(address);
    }

    /// <summary>Forgets all pictures, for the next program of a test.</summary>
    internal static void Clear() => Kept.Clear();

    private static async Task PreloadAsync(string address)
    {
        if (Kept.TryGetValue(address, out var known) && known.IsCompletedSuccessfully && await known is null)
            Kept.Remove(address);
        await Get(address);
    }

    private static async Task<WebPicture?> Load(string address)
    {
        try
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
                throw new NotSupportedException("only whole web addresses are loaded");

            // The address is foreign text: it must not become part of a path.
            var name = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(address))) + Suffix;
            var file = Folder is null ? null : Path.Combine(Folder, name);
            if (File.Exists(file) && await Task.Run(() => ReadKept(file)) is { } kept)
                return kept;

            var bytes = await Client.GetByteArrayAsync(uri);
            var picture = await Task.Run(() => Decode(bytes));
            if (file is not null)
                await KeepAsync(file, bytes);
            return picture;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or NotSupportedException
            or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"WebPictures: no picture at '{address}': {error.Message}");
            return null;
        }
    }

    // Null for a damaged one, such as a power cut leaves behind: it is loaded again.
    private static WebPicture? ReadKept(string file)
    {
        try
        {
            return Decode(File.ReadAllBytes(file));
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"WebPictures: a kept picture can't be read: {error.Message}");
            return null;
        }
    }

    private static async Task KeepAsync(string file, byte[] bytes)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // Swapped in whole, so that no half of it is ever read.
            await File.WriteAllBytesAsync(file + ".new", bytes);
            File.Move(file + ".new", file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"WebPictures: a picture can't be kept: {error.Message}");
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
        var shown = new SKImageInfo(Math.Max(1, (int)(size.Width * scale)), Math.Max(1, (int)(size.Height * scale)), SKColorType.Rgba8888,
            SKAlphaType.Premul);
        using var small = bitmap.Resize(shown, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new(shown.Width, shown.Height, MemoryMarshal.AsBytes(small.GetPixelSpan()).ToArray());
    }
}
