namespace Drovane.Engine;

/// <summary>How the files of one ending become assets.</summary>
internal abstract class FileKind
{
    private static readonly Lazy<Dictionary<string, FileKind>> Known = new(() => Classes.All
        .Where(t => t is { IsAbstract: false, IsClass: true } && typeof(IFileAsset).IsAssignableFrom(t))
        .Select(t => (FileKind)Activator.CreateInstance(typeof(FileKind<>).MakeGenericType(t))!)
        .ToDictionary(k => k.Extension, StringComparer.OrdinalIgnoreCase));

    public abstract string Extension { get; }

    public abstract Type Type { get; }

    public abstract object Load(AssetFile file);

    public abstract object? Missing(string id);

    public static FileKind? Of(string extension) => Known.Value.GetValueOrDefault(extension);

    public static FileKind? Of(Type type) => Known.Value.Values.FirstOrDefault(k => k.Type == type);
}

internal sealed class FileKind<T> : FileKind where T : class, IFileAsset<T>
{
    public override string Extension => T.Extension;

    public override Type Type => typeof(T);

    public override object Load(AssetFile file) => T.Load(file);

    public override object? Missing(string id) => T.Missing(id);
}
