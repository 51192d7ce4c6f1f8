namespace Drovane.Bench;

/// <summary>Copies a real enemy with its mind, as each arrival does, and sends it away again.</summary>
internal sealed class CopyScene() : BenchScene("copy")
{
    private readonly List<object> _parts = [];
    private SceneObject? _template;
    private Headless? _world;

    protected override void SetUp()
    {
        _world = new Headless();
        _template = Assets.Template("EnemyBeetle")!;
        Count(_template);
    }

    protected override void Round() => _template!.CopyInactive().Destroy();

    // The least that a copy needs: new objects of the same classes.
    protected override void BareRound()
    {
        foreach (var part in _parts)
            _ = part is Component ? Activator.CreateInstance(part.GetType()) : new object();
    }

    protected override void TakeDown() => _world!.Dispose();

    protected override string Details() => $",\"parts\":{_parts.Count}";

    private void Count(SceneObject o)
    {
        _parts.Add(o);
        var components = new List<Component>();
        o.GetAllBelow(components, inactive: true);
        _parts.AddRange(components);
    }
}
