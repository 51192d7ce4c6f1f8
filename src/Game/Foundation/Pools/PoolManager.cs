namespace Drovane.Foundation;

/// <summary>The pools of everything that appears and vanishes often, each found by the name of its template.</summary>
public sealed class PoolManager : Component, IService
{
    private const string ContainerTag = "CoreGamePoolContainer";
    private const int SuspiciousSize = 300;

    private readonly Dictionary<string, ObjectPool> _pools = [];
    private readonly HashSet<ObjectPool> _reported = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>Makes a pool that lasts as long as the run's scene, or sees to it that the one there is large enough.</summary>
    public void CreatePoolIfNotExists(SceneObject? template, int size, bool allowGrow)
    {
        if (template is not null)
            CreatePool(template, size, allowGrow);
    }

    /// <summary>The same with a living object as the template. The pool takes it over.</summary>
    public void CreatePoolFromObjectIfNotExists(SceneObject source, string name, int size, bool allowGrow)
    {
        source.Name = name;
        source.Active = false;
        if (CreatePool(source, size, allowGrow) is { } holder)
            source.SetParent(holder);
        else
            source.Destroy();
    }

    /// <summary>False when another pool has the name already.</summary>
    public bool AddPool(string name, ObjectPool pool) => _pools.TryAdd(name, pool);

    /// <summary>Forgets the pool; a pool of the same name that belongs to someone else stays.</summary>
    public void RemovePool(string name, ObjectPool pool)
    {
        if (GetPool(name) == pool)
            _pools.Remove(name);
    }

    public bool PoolExists(string poolName) => _pools.ContainsKey(poolName);

    public bool PoolExists(SceneObject o) => GetPool(o) is not null;

    public ObjectPool? GetPool(string poolName) => _pools.GetValueOrDefault(poolName);

    /// <summary>The pool of which the object is the template or a copy.</summary>
    public ObjectPool? GetPool(SceneObject o) =>
        o.Get<ObjectPool.Pooled>()?.Pool ?? (GetPool(o.Name) is { } pool && pool.Template == o ? pool : null);

    /// <summary>An active copy, set up while it was inactive. Null without such a pool and when the pool is exhausted.</summary>
    public SceneObject? Spawn(string poolName, Action<SceneObject>? preSpawnSetup = null) => Spawn(GetPool(poolName), preSpawnSetup);

    /// <summary>A copy from the object's pool, or simply a copy when it has none.</summary>
    public SceneObject? Spawn(SceneObject o, Action<SceneObject>? preSpawnSetup = null) =>
        GetPool(o) is { } pool ? Spawn(pool, preSpawnSetup) : o.Copy();

    /// <summary>Gives a copy back to its pool. An object of no pool is destroyed.</summary>
    public void Despawn(SceneObject o)
    {
        if (o.Get<ObjectPool.Pooled>() is { } pooled)
            pooled.Pool.Return(o);
        else
            o.Destroy();
    }

    public void Clear(List<SceneObject> objects) => objects.ForEach(Despawn);

    public void DespawnAll()
    {
        foreach (var pool in _pools.Values)
            pool.ReturnAll();
    }

    private SceneObject? Spawn(ObjectPool? pool, Action<SceneObject>? setUp)
    {
        if (pool is null)
            return null;

        if (pool.Live.Count + pool.Free > SuspiciousSize && _reported.Add(pool))
            S.Analytics.Error("pool_exc_inst", pool.Template.Name).Send(false);
        return pool.Spawn(setUp, static (o, action) => action?.Invoke(o));
    }

    private SceneObject? CreatePool(SceneObject template, int size, bool allowGrow)
    {
        if (GetPool(template.Name) is { } known)
        {
            known.Ensure(size);
            return null;
        }

        if (Scenes.Tagged(ContainerTag) is not { } container)
            return null;

        var holder = new SceneObject(template.Name, container, active: false);
        holder.Add(new PoolPreAllocate { Pools = { new Pool { Template = template, Size = size, MayGrow = allowGrow } } });
        holder.Active = true;
        return holder;
    }
}
