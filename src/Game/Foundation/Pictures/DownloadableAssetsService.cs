using System.Globalization;

namespace Drovane.Foundation;

/// <summary>Looks after the pictures whose web addresses stand in the game data: loads them early and keeps them for a week.</summary>
public sealed class DownloadableAssetsService : IService
{
    /// <summary>Below the data folder.</summary>
    public const string FolderName = "DrovanePictures";

    private const string AgePreference = "Downloadables";

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>The address, if it is one. Where pictures are named, the name of one of the game's own may stand as well.</summary>
    public static string? GetWebAddress(string? picture) =>
        picture?.StartsWith("http", StringComparison.OrdinalIgnoreCase) == true ? picture : null;

    /// <summary>Deletes all stored pictures once they are too old.</summary>
    public void Init()
    {
        WebPictures.Folder = Path.Combine(Machine.DataFolder, FolderName);
        if (Maybe.PlayerPrefs is not { } prefs)
            return;

        if (long.TryParse(prefs.GetString(AgePreference), CultureInfo.InvariantCulture, out var since))
        {
            if (!ModelTimeHelpers.HasPassedTime(since, S.GameData.GetConfig("DownloadableAssets.InCacheDuration", "7d")))
                return;
            foreach (var picture in WebPictures.StoredFiles())
                SafeFile.TryDelete(picture);
        }

        prefs.SetString(AgePreference, ModelTimeHelpers.GetTimeNow().ToString(CultureInfo.InvariantCulture));
        prefs.Save();
    }

    public void PreloadImage(string? url)
    {
        if (GetWebAddress(url) is { } address)
            WebPictures.Preload(address);
    }
}
