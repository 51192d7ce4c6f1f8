using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>
/// Loads a document that comes in parts. A variant's address gives the list of them; a part that was downloaded before,
/// or that the game ships with, is not downloaded again.
/// </summary>
public sealed class PartitionedGameDataLoader<T> : GameDataLoaderBase<T> where T : class, ILiveOpsGameDataMerger, new()
{
    /// <summary>Below the data folder.</summary>
    public const string PartFolderName = "part-cache";

    private const string PartSuffix = ".bin";

    private static readonly TimeSpan PartLifetime = TimeSpan.FromDays(60);

    private readonly string _resourceFolder;
    private readonly string _partFolder = Directory.CreateDirectory(Path.Combine(Machine.DataFolder, PartFolderName)).FullName;
    private readonly GameDataMergeUtility _merger = new(typeof(T));
    private readonly Dictionary<string, string> _shippedParts;

    /// <param name="manifestUrl">Where the manifest of variants lies.</param>
    /// <param name="localGameDataResourceFolder">The folder of the shipped parts in the game's content, with a list of them.</param>
    public PartitionedGameDataLoader(string manifestUrl, string localGameDataResourceFolder) : base(manifestUrl)
    {
        _resourceFolder = localGameDataResourceFolder;
        var list = ReadResource("gd-parts-manifest");
        if (list is null)
            Log.Warning("PartitionedGameDataLoader: No local manifest");
        _shippedParts = list is null ? [] : ReadList(list);
    }

    protected override async Task<(T Document, string Text)> DownloadAsync(string url)
    {
        var parts = ReadList(await WebRequests.GetTextAsync(url));
        CleanPartsCache();
        var document = new T();
        foreach (var address in parts.Values)
            _merger.Merge(document, Parse(await GetPartAsync(address)));
        return (document, JsonSerialization.SerializeObject(document, Formatting.Indented, JsonSerialization.WithoutDefaults));
    }

    protected override T ReadShipped()
    {
        if (_shippedParts.Count == 0)
            throw new InvalidDataException("Empty local manifest");

        var document = new T();
        foreach (var file in _shippedParts.Values)
            _merger.Merge(document, Parse(ReadResource(file) ?? throw new FileNotFoundException($"There is no part {file}")));
        return document;
    }

    private async Task<string> GetPartAsync(string address)
    {
        var name = address[(address.LastIndexOf('/') + 1)..];
        // The name comes from outside and must not lead out of the folder.
        var file = Path.Combine(_partFolder, Path.GetFileName(name.Replace('\\', '/')) + PartSuffix);
        if (EncryptedFile.ReadOrDelete(file) is { } known)
            return known;
        if (_shippedParts.TryGetValue(name, out var resource) && ReadResource(resource) is { } shipped)
            return shipped;

        var text = await WebRequests.GetTextAsync(address);
        // Whatever is no part must not be kept as one.
        Parse(text);
        EncryptedFile.Write(file, text);
        return text;
    }

    private void CleanPartsCache()
    {
        var oldest = S.TimeService.GetUniversalDateTime() - PartLifetime;
        foreach (var file in Directory.GetFiles(_partFolder, "*" + PartSuffix))
            if (File.GetLastWriteTimeUtc(file) < oldest)
                SafeFile.TryDelete(file);
    }

    private string? ReadResource(string file) => Assets.Text($"{_resourceFolder}/{Path.GetFileNameWithoutExtension(file)}");

    private static Dictionary<string, string> ReadList(string text) => GameDataJson.Read<Dictionary<string, string>>(text) ?? [];
}
