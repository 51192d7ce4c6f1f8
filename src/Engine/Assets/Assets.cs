namespace Drovane.Engine;

/// <summary>
/// Everything under content/, found by id: the path below it without ending, shortened from the left as far as it stays unique.
/// </summary>
/// <remarks>For the main thread, except texts, which any thread may read.</remarks>
public static class Assets
{
    // Whoever asks once asks often: icons are looked up whenever a screen is refreshed, also missing ones.
    private static readonly Dictionary<(Type Type, string Id), object?> Found = [];
    private static readonly HashSet<string> Doubtful = [];

    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "content");

    internal static AssetIndex Index { get; } = new(Folder);

    /// <summary>Null when missing. A component is found on the template of that id.</summary>
    public static T? Get<T>(string id) where T : class => (T?)Find(typeof(T), id);

    /// <summary>The template of that id: an inert tree to copy from. Null when missing.</summary>
    public static SceneObject? Template(string id) => Get<SceneObject>(id);

    /// <summary>Fails when missing. Completes in the next frame, so that callers keep their order.</summary>
    public static async Task<T> LoadAsync<T>(string id) where T : class
    {
        await Wait.Frame;
        return Get<T>(id) ?? throw new FileNotFoundException($"no {typeof(T).Name} is named '{id}'");
    }

    /// <summary>The same as <see cref="Get{T}"/>, as a use that ends when it is disposed of.</summary>
    public static AssetHandle<T>? Hold<T>(string id) where T : class => Get<T>(id) is { } asset ? new(asset) : null;

    /// <summary>Whether there is something of that address, which is its kind and its id: Sprite/Icon_Soft, View/ShopView.</summary>
    public static bool Has(string address)
    {
        var slash = address.IndexOf('/');
        return slash > 0 && Index.Find(address[(slash + 1)..], e => e.IsOf(address[..slash])).Count == 1;
    }

    /// <summary>The full ids of all of one kind: Template, View, Sprite, Sound …</summary>
    public static IReadOnlyList<string> All(string kind) =>
        [.. Index.All.Where(e => e.IsOf(kind)).Select(e => e.Id).Order(StringComparer.Ordinal)];

    /// <summary>The words of a plain text file; null when missing.</summary>
    public static string? Text(string id) => Index.Find(id, e => e.Type == typeof(string)) is [var entry] ? entry.File.ReadText() : null;

    /// <summary>
    /// Adds a file that lies nowhere, or puts a text in the place of one, such as "Enemies/Beetle.xml": for tests and tools.
    /// </summary>
    public static void Add(string file, string text)
    {
        Index.Add(file, text);
        ForgetFound();
    }

    /// <summary>Has the system take every file into its memory, so that no step waits for the disk. For any thread.</summary>
    public static void FetchFiles()
    {
        foreach (var path in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
        {
            using var file = File.OpenRead(path);
            file.CopyTo(Stream.Null);
        }
    }

    internal static object? Find(Type type, string id)
    {
        if (Found.TryGetValue((type, id), out var known))
            return known;

        return Found[(type, id)] = Load(type, id);
    }

    /// <summary>Lets go of what was found, since some of it is void.</summary>
    internal static void ForgetFound() => Found.Clear();

    private static object? Load(Type type, string id)
    {
        if (typeof(Component).IsAssignableFrom(type))
            return Template(id)?.Components.Find(type.IsInstanceOfType);

        var bracket = id.EndsWith(']') ? id.IndexOf('[') : -1;
        if (bracket > 0)
            return (Find(type, id[..bracket]) as IFileAsset)?.Part(id[(bracket + 1)..^1]);

        var entries = Index.Find(id, e => type.IsAssignableFrom(e.Type) && e.Type != typeof(string));
        if (entries.Count > 1 && Doubtful.Add(id))
            Log.Error($"Assets: '{id}' may be {string.Join(" or ", entries.Select(e => e.Id))}");
        return entries is [var entry] ? entry.Load() : null;
    }
}
