namespace Drovane.Kit;

/// <summary>Keeps copies of a template ready for what shoots or throws them.</summary>
[Order(-20)]
public class ObjectPooler : Component
{
    private ObjectPool? _pool;

    [Authored("What it hands out.")] public SceneObject? Template { get; set; }

    [Authored("Copies kept ready.")] public int PoolSize { get; init; } = 10;

    [Authored("Makes more when all are out.")] public bool MayGrow { get; set; } = true;

    public void SetTemplate(SceneObject template)
    {
        Template = template;
        Empty();
    }

    /// <summary>Makes the copies now rather than during a fight.</summary>
    public virtual void Fill()
    {
        if (Template is not null)
            (_pool ??= new ObjectPool(Template, PoolSize, MayGrow)).Ensure(PoolSize);
    }

    /// <summary>An inactive copy to place, arm and switch on. Null when exhausted.</summary>
    public virtual SceneObject? Next()
    {
        if (_pool is null)
            Fill();
        return _pool?.Take();
    }

    protected override void OnDestroyed() => Empty();

    private void Empty()
    {
        _pool?.Dispose();
        _pool = null;
    }
}
