namespace Drovane.Foundation;

/// <summary>What to keep ready.</summary>
public sealed class Pool : Definition
{
    [Authored("What the pool copies; also its name.", Required = true)] public SceneObject Template { get; init; } = null!;
    [Authored("Copies made at once.")] public int Size { get; init; }
    [Authored("Makes more copies when all are in use.")] public bool MayGrow { get; init; } = true;
}

/// <summary>Brings pools into the <see cref="PoolManager"/> for as long as its object exists.</summary>
[Order(-900)]
public sealed class PoolPreAllocate : Component
{
    [Authored("The pools.")] public List<Pool> Pools { get; init; } = [];

    private readonly Dictionary<string, ObjectPool> _made = [];
    private bool _isDone;

    // Not in OnCreated: a manager in the same scene registers when it is enabled.
    protected override void OnEnabled()
    {
        if (_isDone)
            return;

        _isDone = true;
        foreach (var pool in Pools)
        {
            var copies = new ObjectPool(pool.Template, pool.Size, pool.MayGrow, Object);
            if (S.PoolManager?.AddPool(pool.Template.Name, copies) is not true)
                continue;

            copies.Ensure(pool.Size);
            _made.Add(pool.Template.Name, copies);
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var (name, pool) in _made)
        {
            S.PoolManager?.RemovePool(name, pool);
            pool.Dispose();
        }
    }
}
