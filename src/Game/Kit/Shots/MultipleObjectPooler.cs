namespace Drovane.Kit;

/// <summary>Hands out copies of several templates, one after the other or by luck.</summary>
public class MultipleObjectPooler : ObjectPooler
{
    private readonly List<ObjectPool> _pools = [];
    private int _next;

    [Authored("What it hands out.", Required = true)] public List<SceneObject> Templates { get; init; } = [];

    [Authored("By luck rather than in turn.")] public bool IsRandom { get; init; }

    public override void Fill()
    {
        foreach (var template in Templates)
            if (!_pools.Exists(p => p.Template == template))
                _pools.Add(new ObjectPool(template, PoolSize, MayGrow));
        foreach (var pool in _pools)
            pool.Ensure(PoolSize);
    }

    public override SceneObject? Next()
    {
        if (_pools.Count == 0)
            Fill();
        if (_pools.Count == 0)
            return null;

        _next = IsRandom ? Rng.Range(0, _pools.Count) : (_next + 1) % _pools.Count;
        return _pools[_next].Take();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var pool in _pools)
            pool.Dispose();
    }
}
