namespace Drovane.Bench;

/// <summary>Reads a thousand bindings of which none has changed, as after most commands.</summary>
internal sealed class BindingScene() : BenchScene("bindings")
{
    private const int Count = 1000;

    private readonly Values _values = new();
    private readonly object?[] _shown = new object?[Count];
    private Headless? _world;
    private Scope? _scope;

    protected override void SetUp()
    {
        _world = new Headless();
        var labels = string.Concat(Enumerable.Range(0, Count / 2).Select(_ => """<Label Text="{Name}" Alpha="{Alpha}"/>"""));
        Assets.Add("Bench/Labels.xml", $"<Widget>{labels}</Widget>");
        _scope = Assets.Template("Bench/Labels")!.Copy(new SceneObject("Canvas").Add(new Canvas()).Object).Require<Scope>();
        _scope.Model = _values;
    }

    protected override void Round() => _scope!.Refresh();

    protected override void BareRound()
    {
        for (var i = 0; i < Count; i += 2)
            (_shown[i], _shown[i + 1]) = (_values.Name, _values);
    }

    protected override void TakeDown() => _world!.Dispose();

    private sealed class Values
    {
        public string Name { get; } = "Wick";
        public float Alpha { get; } = 0.5f;
    }
}
