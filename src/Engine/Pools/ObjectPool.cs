namespace Drovane.Engine;

/// <summary>Copies of one template, kept ready and handed out again and again.</summary>
public sealed class ObjectPool(SceneObject template, int size = 0, bool mayGrow = true, SceneObject? under = null) : IDisposable
{
    private readonly List<Pooled> _free = [];
    private readonly List<Pooled> _live = [];

    public SceneObject Template { get; } = template;

    public IReadOnlyCollection<Pooled> Live => _live;

    public int Free => _free.Count;

    /// <summary>A copy comes back by itself when it is switched off.</summary>
    public bool ReturnOnDisable { get; init; } = true;

    /// <summary>Grows no further than this.</summary>
    public int Most { get; set; } = int.MaxValue;

    /// <summary>Makes copies until this many exist.</summary>
    public void Ensure(int count)
    {
        for (var missing = count - _free.Count - _live.Count; missing > 0; missing--)
            _free.Add(Make());
    }

    /// <summary>An inactive copy to place, arm and switch on; null when exhausted.</summary>
    public SceneObject? Take()
    {
        if (_live.Count + _free.Count < size)
            Ensure(size);

        var pooled = FindFree();
        if (pooled is null)
        {
            if (!mayGrow || _live.Count + _free.Count >= Most || !Template.IsAlive)
                return null;
            pooled = Make();
        }
        _live.Add(pooled);
        pooled.IsOut = true;
        return pooled.Object;
    }

    /// <summary>An active copy, after the set-up ran on it while it was inactive.</summary>
    public SceneObject? Spawn<T>(T state, Action<SceneObject, T>? setUp = null)
    {
        if (Take() is not { } o)
            return null;

        setUp?.Invoke(o, state);
        o.Active = true;
        return o;
    }

    public SceneObject? Spawn(Vector2 at) => Spawn(at, static (o, place) => o.Position = place);

    /// <summary>Switches a copy off. It is handed out again from the next frame on.</summary>
    public void Return(SceneObject o)
    {
        if (o.Get<Pooled>() is { IsOut: true } pooled && pooled.Pool == this)
            TakeBack(pooled);
        o.Active = false;
    }

    public void ReturnAll()
    {
        for (var i = _live.Count - 1; i >= 0; i--)
            if (i < _live.Count)
                Return(_live[i].Object);
    }

    public void Dispose()
    {
        foreach (var pooled in _free.Concat(_live).ToArray())
            pooled.Object.Destroy();
    }

    internal void TakeBack(Pooled pooled)
    {
        pooled.IsOut = false;
        pooled.FreeFrom = Time.Frame + 1;
        // What moved it in this life must not move it in the next.
        Motion.KillAll(pooled.Object, below: true);
        _live.Remove(pooled);
        _free.Add(pooled);
    }

    internal void Forget(Pooled pooled)
    {
        _live.Remove(pooled);
        _free.Remove(pooled);
    }

    private Pooled? FindFree()
    {
        // The longest unused first: the others may have come back in this frame.
        for (var i = 0; i < _free.Count; i++)
        {
            var pooled = _free[i];
            if (pooled.FreeFrom > Time.Frame)
                continue;

            _free.RemoveAt(i);
            return pooled;
        }
        return null;
    }

    private Pooled Make()
    {
        var copy = Template.CopyInactive(under.Exists() ? under : null);
        return copy.Add(new Pooled { Pool = this });
    }

    /// <summary>Tells the pool what becomes of a copy.</summary>
    [Order(1000)]
    public sealed class Pooled : Component
    {
        public ObjectPool Pool { get; internal init; } = null!;
        internal bool IsOut { get; set; }
        internal long FreeFrom { get; set; }

        protected override void OnDisabled()
        {
            if (IsOut && Pool.ReturnOnDisable)
                Pool.TakeBack(this);
        }

        protected override void OnDestroyed() => Pool.Forget(this);
    }
}
