using System.Security.Cryptography;
using Drovane.Model.Features;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>
/// Gets a document: the player's variant from the server when it is newer than the copy on this machine, else that copy,
/// else what the game ships with.
/// </summary>
public abstract class GameDataLoaderBase<T> : AsyncServiceBase, IGameDataLoader<T> where T : class, ILiveOpsGameDataMerger
{
    /// <summary>Remembers the player's variant.</summary>
    private const string GameDataIdKey = "GameDataId";

    private const string RefreshEventId = "CachedGameData";
    private const string LiveOpsSwitch = "LiveOpsGameData";

    private readonly string _manifestUrl;
    private readonly string _hashKey = "gameDataHashKey-" + Machine.Version;
    private readonly string _documentFile = Path.Combine(Machine.DataFolder, $"GameData-{Machine.Version}.bin");
    private readonly string _liveOpsFile = Path.Combine(Machine.DataFolder, "LiveOps.bin");

    private GameDataManifest? _manifest;
    private string _liveOpsUrl = "";

    protected GameDataLoaderBase(string manifestUrl) => _manifestUrl = manifestUrl;

    public T GameData { get; private set; } = null!;

    public bool IsLatestGd { get; private set; }

    /// <summary>The overlay last downloaded or found on this machine.</summary>
    public string? LiveOpsGameDataJson { get; private set; }

    public override bool DestroyOnReload => false;

    public void SetLiveOpsGameDataUrl(string dataUrl) => _liveOpsUrl = dataUrl;

    public override void Reload() { }

    public override void Destroy() { }

    public override void InitializeMain()
    {
        if (FeatureSwitch.IsEnabled(LiveOpsSwitch))
            GameData.MergeLiveOpsGameData(LiveOpsGameDataJson);
    }

    public bool IsValidGameDataId(string id) => _manifest is null || _manifest.Ids.Contains(id);

    /// <summary>Whether the copies are more than a day old. The overlay is then thrown away, since it would be wrong by now.</summary>
    public bool HasCacheExpired()
    {
        if (!PlayerPrefHelpers.HasEventExpired(RefreshEventId, TimeSpan.FromDays(1)))
            return false;

        SafeFile.TryDelete(_liveOpsFile);
        return true;
    }

    /// <summary>Takes the copy on this machine, or what the game ships with when there is none.</summary>
    public void LoadLocalGameData(IPlayerPrefs playerPrefs)
    {
        if (File.Exists(_documentFile) && ReadDocumentFile(playerPrefs,
            error => Log.Error($"{Name}: Saved local game data is corrupt. Loading from resources.", error)) is { } saved)
            GameData = saved;
        LoadLiveOpsFile();
        if (GameData is null)
            LoadShipped();
    }

    protected override async Task InternalInitializeAsync()
    {
        IsLatestGd = false;
        if (_manifestUrl == "")
        {
            UseShippedContent();
            return;
        }

        var prefs = S.PlayerPrefs;
        if (S.InternetReachability is not { IsInternetConfirmed: true })
        {
            Report("No internet connection.");
            LoadLocalGameData(prefs);
            OnLoadedOffline(prefs.GetString(GameDataIdKey));
            TickProgress(2);
            return;
        }

        var manifest = GameDataJson.Read<GameDataManifest>(await WebRequests.GetTextAsync(_manifestUrl))
            ?? throw new InvalidDataException("Game data manifest could not be deserialized");
        if (!manifest.IsValid)
        {
            Log.Error($"{Name}: Invalid manifest or no manifest found.");
            // Without a document the game could not go on.
            if (GameData is null)
                LoadLocalGameData(prefs);
            return;
        }

        _manifest = manifest;
        var index = SelectGameData(manifest, prefs);
        Report($"Selected GameData {manifest.Ids[index]}");
        TickProgress(1);
        var latest = ReadLatestCopy(manifest.Hashes[index], prefs) ?? await DownloadAndKeepAsync(manifest, prefs, index);
        // A game under way keeps its document until the overlay is there, too: for want of those rows the shop would
        // forget what it knows of its offers.
        GameData ??= latest;
        if (FeatureSwitch.IsEnabled(LiveOpsSwitch))
            await UpdateLiveOpsGameDataAsync();

        GameData = latest;
        IsLatestGd = true;
        TickProgress(1);
        PlayerPrefHelpers.RefreshEvent(RefreshEventId);
    }

    /// <summary>Downloads the document whose address the manifest gives, with the text that is to be kept of it.</summary>
    protected abstract Task<(T Document, string Text)> DownloadAsync(string url);

    protected abstract T ReadShipped();

    protected virtual string? ReadShippedOverlay() => null;

    protected virtual void OnLoadedOffline(string expectedId) { }

    protected virtual void OnVariantSelected(string id, string previousId, int count) { }

    protected void Report(string text) => Log.Info($"{Name}: {text}");

    /// <summary>Parses a whole document, downloaded or kept.</summary>
    protected virtual T ParseDocument(string text) => Parse(text);

    /// <summary>Parses a document that must hold something.</summary>
    protected static T Parse(string text) =>
        GameDataJson.Read<T>(text) ?? throw new InvalidDataException("Game data could not be deserialized");

    private string Name => GetType().Name.Split('`')[0];

    // Nobody publishes anything newer, and copies from an address of earlier days would be stale for ever.
    private void UseShippedContent()
    {
        if (GameData is null)
            LoadShipped();
        LiveOpsGameDataJson = MainThread.Send(ReadShippedOverlay);
        IsLatestGd = true;
        TickProgress(2);
    }

    private int SelectGameData(GameDataManifest manifest, IPlayerPrefs prefs)
    {
        var previousId = prefs.GetString(GameDataIdKey);
        Report($"Player has already selected {previousId}");
        var index = previousId == "" ? -1 : Array.IndexOf(manifest.Ids, previousId);
        if (index >= 0)
        {
            Report($"Index of selected GameData is {index}");
            return index;
        }

        index = (int)(S.TimeService.GetUnixTimeSeconds() % manifest.Ids.Length);
        OnVariantSelected(manifest.Ids[index], previousId, manifest.Ids.Length);
        Report("Selected GameData has obsoleted, randomizing new one");
        return index;
    }

    private T? ReadLatestCopy(string hash, IPlayerPrefs prefs)
    {
        if (prefs.GetString(_hashKey) != hash || !File.Exists(_documentFile))
            return null;

        Report("Already have latest game data.");
        var saved = ReadDocumentFile(prefs, error => Report($"Failed to deserialize saved game data, updating. Exception: {error}"));
        if (saved is not null)
            LoadLiveOpsFile();
        return saved;
    }

    private async Task<T> DownloadAndKeepAsync(GameDataManifest manifest, IPlayerPrefs prefs, int index)
    {
        Report("Updating game data.");
        var (document, text) = await DownloadAsync(manifest.Urls[index]);
        if (EncryptedFile.Write(_documentFile, text))
        {
            prefs.SetString(_hashKey, manifest.Hashes[index]);
            prefs.Save();
        }
        return document;
    }

    private async Task UpdateLiveOpsGameDataAsync()
    {
        if (_liveOpsUrl == "")
            return;

        Report("Refreshing liveops game data.");
        var overlay = await WebRequests.GetTextAsync(_liveOpsUrl);
        if (!IsOverlay(overlay))
            throw new InvalidDataException("The answer is no live-ops overlay");

        LiveOpsGameDataJson = overlay;
        EncryptedFile.Write(_liveOpsFile, overlay);
    }

    private static bool IsOverlay(string text)
    {
        try
        {
            return GameDataJson.Read<LiveOpsGameData>(text) is not null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    // Null when the file can't be read. It is then thrown away.
    private T? ReadDocumentFile(IPlayerPrefs prefs, Action<Exception> tellWhyNot)
    {
        Report("Loading saved local game data.");
        try
        {
            return ParseDocument(EncryptedFile.Read(_documentFile));
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or CryptographicException or IOException
            or UnauthorizedAccessException)
        {
            SafeFile.TryDelete(_documentFile);
            prefs.DeleteKey(_hashKey);
            prefs.Save();
            tellWhyNot(error);
            return null;
        }
    }

    // Without an overlay the game plays on.
    private void LoadLiveOpsFile()
    {
        if (EncryptedFile.ReadOrDelete(_liveOpsFile) is not { } overlay || !IsOverlay(overlay))
            return;

        Report("Loading saved local liveops game data.");
        LiveOpsGameDataJson = overlay;
    }

    private void LoadShipped()
    {
        Report("Loading game data from resources.");
        try
        {
            GameData = MainThread.Send(ReadShipped);
        }
        catch (Exception error)
        {
            Log.Error($"{Name}: Can't deserialize game data from resources. Bailing out.", error);
            throw;
        }
    }
}
