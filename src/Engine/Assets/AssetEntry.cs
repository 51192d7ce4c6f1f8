namespace Drovane.Engine;

/// <summary>One thing that can be asked for by id: a file, or one of the templates in it.</summary>
/// <param name="writtenAs">The class of its definition, if that only describes the asset.</param>
internal sealed class AssetEntry(AssetFile file, string id, Type type, string kind, (GatheredMarkup In, int Index)? part = null,
    Type? writtenAs = null)
{
    private MarkupElement? _element;
    private object? _asset;

    /// <summary>The path below content/ without ending.</summary>
    public string Id => id;

    /// <summary>SceneObject for templates, string for plain text, otherwise the class of the asset.</summary>
    public Type Type => type;

    /// <summary>The first word of its address.</summary>
    public string Kind => kind;

    public AssetFile File => file;

    public bool IsOf(string wanted) => kind.Equals(wanted, StringComparison.OrdinalIgnoreCase)
        || (kind == AssetIndex.View && wanted.Equals(AssetIndex.Template, StringComparison.OrdinalIgnoreCase));

    /// <summary>The element it is written as, kept for the next one that starts from it.</summary>
    public MarkupElement Element => _element ??= ReadElement();

    public object Load()
    {
        if (_asset is not null)
            return _asset;

        if (FileKind.Of(file.Extension) is { } other)
            return _asset = other.Load(file);

        using var loading = Loading.Begin(this);
        new TreeBuilder(id).Build(_element ?? ReadElement(), writtenAs ?? type, asset => _asset = asset);
        if (_asset is IDescribes<object> description)
            _asset = description.Make();
        loading.Succeed();
        return _asset!;
    }

    /// <summary>The next one who asks gets it loaded anew.</summary>
    public void Forget()
    {
        (_asset, _element) = (null, null);
        part?.In.Forget();
        Assets.ForgetFound();
    }

    private MarkupElement ReadElement() => part is var (gathered, index) ? gathered[index] : MarkupElement.Read(file);

    /// <summary>
    /// What is being loaded, and what was loaded meanwhile. If the first fails, the others may lead to it and are forgotten with it.
    /// </summary>
    private sealed class Loading : IDisposable
    {
        private static readonly List<AssetEntry> Touched = [];
        private static int _depth;

        private readonly int _from = Touched.Count;
        private bool _succeeded;

        public static Loading Begin(AssetEntry entry)
        {
            var loading = new Loading();
            Touched.Add(entry);
            _depth++;
            return loading;
        }

        public void Succeed() => _succeeded = true;

        public void Dispose()
        {
            if (!_succeeded)
                for (var i = _from; i < Touched.Count; i++)
                    Touched[i].Forget();
            if (--_depth == 0)
                Touched.Clear();
        }
    }
}
