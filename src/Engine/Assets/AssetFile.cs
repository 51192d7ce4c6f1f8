namespace Drovane.Engine;

/// <summary>One file under content/.</summary>
public sealed class AssetFile
{
    private readonly string? _path;
    private readonly string? _text;

    internal AssetFile(string id, string extension, string? path, string? text = null)
    {
        Id = id;
        Extension = extension;
        _path = path;
        _text = text;
    }

    /// <summary>The path below content/ without its ending, joined by "/".</summary>
    public string Id { get; }

    /// <summary>Such as ".xml".</summary>
    public string Extension { get; }

    public Stream Open() => _path is null ? new MemoryStream(System.Text.Encoding.UTF8.GetBytes(_text!)) : File.OpenRead(_path);

    public string ReadText() => _text ?? File.ReadAllText(_path!);

    public override string ToString() => Id + Extension;
}
