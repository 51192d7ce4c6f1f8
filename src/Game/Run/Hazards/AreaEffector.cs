namespace Drovane.Run.Hazards;

/// <summary>Does something once to everybody in its area, right after it is switched on.</summary>
public sealed class AreaEffector : Component
{
    private static readonly Collider[] Found = Scratch.Array<Collider>(32);

    private readonly List<Collider> _contacts = [];
    private Collider _area = null!;
    private bool _isDone;

    [Authored("Whom it reaches.")] public LayerMask TargetLayerMask { get; set; }

    /// <summary>What it does to each.</summary>
    public Action<Collider>? EffectAction { get; set; }

    protected override void OnCreated() => _area = Require<Collider>();

    protected override void OnEnabled() => _isDone = false;

    protected override void OnUpdate(float seconds)
    {
        if (_isDone)
            return;

        _isDone = true;
        // What it does may set off another, and change who stands here.
        _contacts.Clear();
        foreach (var collider in Found.AsSpan(0, Physics.Overlap(_area, Found)))
            if (TargetLayerMask.Has(collider.Object.Layer))
                _contacts.Add(collider);
        for (var i = 0; i < _contacts.Count; i++)
            EffectAction?.Invoke(_contacts[i]);
    }
}
