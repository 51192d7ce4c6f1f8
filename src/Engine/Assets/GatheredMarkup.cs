namespace Drovane.Engine;

/// <summary>A file with several templates, read once for all of them.</summary>
internal sealed class GatheredMarkup(AssetFile file)
{
    private MarkupElement? _root;

    public MarkupElement this[int part] => (_root ??= MarkupElement.Read(file)).Children[part];

    public void Forget() => _root = null;
}
