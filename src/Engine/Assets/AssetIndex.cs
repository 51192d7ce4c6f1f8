/*
 * Maps ids to asset entries without loading the assets. The constructor walks the folder,
 * EntriesOf decides which entries a file yields, and Add files each under the last part of its id.
 * Find takes the list for that last part and narrows it by the rest of the path and by the
 * caller's test. Texts added later go the same way, after the entries of the file they replace are
 * removed.
 */
namespace Drovane.Engine;

/// <summary>All ids, from the names of the files and the roots of the markup.</summary>
internal sealed class AssetIndex
{
    public const string Template = "Template";
    public const string View = "View";
    private const string Text = "Text";

    /// <summary>
    /// Each entry lies under what follows the last "/" of its id, in any case of letters; Find
    /// relies on this.
    /// </summary>
    private readonly Dictionary<string, List<AssetEntry>> _named = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, List<AssetEntry>>.AlternateLookup<ReadOnlySpan<char>> _lookup;

    public AssetIndex(string folder)
    {
        // Set before the folder is checked, since Find needs it in an empty index too.
        _lookup = _named.GetAlternateLookup<ReadOnlySpan<char>>();
        if (!Directory.Exists(folder))
            return;

        // Sorting makes the order of entries independent of the file system, and ids need "/"
        // because Find and Add split on it.
        var files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(path => Name(Path.GetRelativePath(folder, path).Replace('\\', '/'), path));
        foreach (var entries in files.Select(EntriesOf))
            foreach (var entry in entries)
                Add(entry);
    }

    public IEnumerable<AssetEntry> All => _named.Values.SelectMany(e => e);

    /// <summary>The files of that id whose asset has the type; the one whose whole path it is, if there is one.</summary>
    public List<AssetEntry> Find(string id, Predicate<AssetEntry> fits)
    {
        var found = new List<AssetEntry>(1);
        if (!_lookup.TryGetValue(id.AsSpan(id.LastIndexOf('/') + 1), out var sameName))
            return found;

        foreach (var entry in sameName)
        {
            if (!entry.Id.EndsWith(id, StringComparison.OrdinalIgnoreCase) || !fits(entry))
                continue;
            if (entry.Id.Length == id.Length)
                return [entry];
            // The match must begin at a whole folder name: "Shop/Icon" finds "UI/Shop/Icon", where
            // the character before it is "/", but not "UI/PetShop/Icon", where it is "t".
            if (entry.Id[^(id.Length + 1)] == '/')
                found.Add(entry);
        }
        return found;
    }

    /// <summary>Puts a text in the place of the file of that name.</summary>
    public void Add(string file, string text)
    {
        var added = Name(file, null, text);
        // Goes by the file's id, not the entry's, and through all lists, because the templates of
        // one file lie under their own names.
        foreach (var entries in _named.Values)
            entries.RemoveAll(e => e.File.Id.Equals(added.Id, StringComparison.OrdinalIgnoreCase) && e.File.Extension == added.Extension);
        foreach (var entry in EntriesOf(added))
            Add(entry);
    }

    private static AssetFile Name(string file, string? path, string? text = null)
    {
        var extension = Path.GetExtension(file);
        return new(file[..^extension.Length], extension, path, text);
    }

    private static List<AssetEntry> EntriesOf(AssetFile file)
    {
        if (FileKind.Of(file.Extension) is { } kind)
            return [new(file, file.Id, kind.Type, kind.Type.Name)];
        if (file.Extension != ".xml")
            return [new(file, file.Id, typeof(string), Text)];

        var (root, parts) = MarkupElement.ReadHead(file);
        if (parts is null)
            return [Entry(file, file.Id, root, null)];

        // Shared by all entries of the file, each with its own index into it. A part "Cat" in
        // "Pets.xml" gets the id "Pets/Cat" and can be found as "Cat".
        var gathered = new GatheredMarkup(file);
        return [.. parts.Select((part, i) => Entry(file, $"{file.Id}/{part.Name}", part.Element, (gathered, i)))];
    }

    private static AssetEntry Entry(AssetFile file, string id, string element, (GatheredMarkup, int)? part)
    {
        // The described type is tried first, so that such an asset is asked for by what Make
        // returns, while its definition is passed on as the class to build.
        var type = Classes.Find(element);
        if (type is not null && Described(type) is { } described)
            return new(file, id, described, described.Name, part, type);
        if (type is not null && type.IsSubclassOf(typeof(Definition)))
            return new(file, id, type, type.Name, part);
        // The class of that name reads such a table itself: layers.xml with the root Layers.
        if (type is null && element.Equals(file.Id, StringComparison.OrdinalIgnoreCase))
            return new(file, id, typeof(string), Text);

        // An element without a class ends here too: IsAssignableFrom gives false for null, which
        // makes it a Template.
        return new(file, id, typeof(SceneObject), typeof(IModelView).IsAssignableFrom(type) ? View : Template, part);
    }

    private static Type? Described(Type definition) =>
        Array.Find(definition.GetInterfaces(), i => i.IsGenericType
            && i.GetGenericTypeDefinition() == typeof(IDescribes<>))?.GenericTypeArguments[0];

    private void Add(AssetEntry entry)
    {
        var name = entry.Id[(entry.Id.LastIndexOf('/') + 1)..];
        if (_named.TryGetValue(name, out var same))
            same.Add(entry);
        else
            _named.Add(name, [entry]);
    }
}
