using System.Globalization;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace Drovane.Foundation;

/// <summary>Shows pictures from web addresses that game data names, and keeps them for a week.</summary>
public sealed class DownloadableAssetsService : IService
{
    /// <summary>Below the data folder.</summary>
    public const string FolderName = "Pictures";

    private const string AgePreference = "Downloadables";
    private const float FadeSeconds = 0.1f;

    private readonly string _folder = Path.Combine(Machine.DataFolder, FolderName);
    private readonly Dictionary<string, Task<Sprite?>> _pictures = [];
    private readonly ConditionalWeakTable<Image, string> _wanted = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>Deletes all stored pictures once they are too old.</summary>
    public void Init()
    {
        if (S.PlayerPrefs is not { } prefs || !long.TryParse(prefs.GetString(AgePreference), CultureInfo.InvariantCulture, out var since)
            || !ModelTimeHelpers.HasPassedTime(since, S.GameData.GetConfig("DownloadableAssets.InCacheDuration", "7d")))
            return;

        if (Directory.Exists(_folder))
            Directory.Delete(_folder, recursive: true);
        _pictures.Clear();
        prefs.DeleteKey(AgePreference);
        prefs.Save();
    }

    public void PreloadImage(string? url)
    {
        if (IsWebAddress(url))
            GetAsync(url!).WrapErrors();
    }

    /// <summary>Fades the picture in as soon as it is there. If it can't be had, the image stays as it is.</summary>
    public void LoadImage(string? url, Image image)
    {
        if (IsWebAddress(url))
            ShowAsync(url!, image).WrapErrors();
    }

    private static bool IsWebAddress(string? url) => url?.StartsWith("http", StringComparison.OrdinalIgnoreCase) == true;

    private async Task ShowAsync(string url, Image image)
    {
        _wanted.AddOrUpdate(image, url);
        var picture = await GetAsync(url);
        // A list may have used the image for something else meanwhile.
        if (picture is null || !image.IsAlive || !_wanted.TryGetValue(image, out var wanted) || wanted != url)
            return;

        image.Sprite = picture;
        _ = Tween.Fade(image.Object, 0f, FadeSeconds).From();
    }

    private async Task<Sprite?> GetAsync(string url)
    {
        if (!_pictures.TryGetValue(url, out var loading))
            _pictures[url] = loading = LoadAsync(url);

        var picture = await loading;
        if (picture is null)
            _pictures.Remove(url);
        return picture;
    }

    private async Task<Sprite?> LoadAsync(string url)
    {
        // The address is foreign text: it must not become part of a path.
        var file = Path.Combine(_folder, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(url))));
        try
        {
            var data = File.Exists(file) ? await File.ReadAllBytesAsync(file) : await DownloadAsync(url, file);
            return Sprite.Decode(url, data);
        }
        catch (Exception error) when (error is HttpRequestException or IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"DownloadableAssetsService: no picture from '{url}': {error.Message}");
            return null;
        }
    }

    private async Task<byte[]> DownloadAsync(string url, string file)
    {
        var data = await WebRequests.GetBytesAsync(url);
        Directory.CreateDirectory(_folder);
        await File.WriteAllBytesAsync(file, data);
        if (S.PlayerPrefs is { } prefs && !prefs.HasKey(AgePreference))
        {
            prefs.SetString(AgePreference, ModelTimeHelpers.GetTimeNow().ToString(CultureInfo.InvariantCulture));
            prefs.Save();
        }

        return data;
    }
}
