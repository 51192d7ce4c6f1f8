namespace Drovane.Data;

/// <summary>Loads a document that comes as one text. What the game ships with are the sheets themselves.</summary>
public sealed class GameDataLoader<T> : GameDataLoaderBase<T> where T : class, ILiveOpsGameDataMerger
{
    // Any JSON can be read, but only the tables have this one.
    private const string FirstTable = "\"ConfigItems\"";

    private readonly string _localResourceName;

    /// <param name="manifestUrl">Where the manifest of variants lies. Empty: the game plays with what it ships with.</param>
    /// <param name="localResourceName">The folder of sheets in the game's content.</param>
    public GameDataLoader(string manifestUrl, string localResourceName) : base(manifestUrl)
    {
        _localResourceName = localResourceName;
        // Earlier releases kept a copy that everybody could read.
        DeleteEarlierCopy(Path.Combine(Machine.DataFolder, "GameData.json"));
    }

    // Where players keep files of their own, one of them may have that name.
    private static void DeleteEarlierCopy(string file)
    {
        if (File.Exists(file) && SafeFile.TryReadText(file) is { } text && text.Contains(FirstTable))
            SafeFile.TryDelete(file);
    }

    protected override T ReadShipped() => SheetDocument.Read<T>(sheet => Assets.Text($"{_localResourceName}/{sheet}"));

    protected override string? ReadShippedOverlay() => Assets.Text($"{_localResourceName}/LiveOpsOverlay");

    protected override async Task<(T Document, string Text)> DownloadAsync(string url)
    {
        var text = await WebRequests.GetTextAsync(url);
        return (ParseDocument(text), text);
    }

    // An error message that is taken for the tables would be kept until the next publication.
    protected override T ParseDocument(string text) => text.Contains(FirstTable)
        ? base.ParseDocument(text)
        : throw new InvalidDataException("The answer is no game data");

    protected override void OnLoadedOffline(string expectedId) =>
        S.Analytics.LoadLocalGameData(GameData.Id, expectedId == "" ? null : expectedId).Send(includePlayerState: false);

    protected override void OnVariantSelected(string id, string previousId, int count) =>
        S.Analytics.SelectGameDataVariant(id, previousId == "" ? null : previousId, count).Send(includePlayerState: false);
}
