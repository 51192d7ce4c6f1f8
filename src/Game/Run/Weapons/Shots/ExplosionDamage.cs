using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Hurts everybody around it once. The hit counts as one of the shot that exploded.</summary>
public sealed class ExplosionDamage : Component
{
    private static readonly Collider[] Found = Scratch.Array<Collider>(64);

    private readonly List<Health> _victims = [];
    private Collider _area = null!;
    private bool _isDone;

    [Authored("Whom it hurts; those of the arena's opponent hurt the other side.")] public LayerMask TargetLayerMask { get; set; }

    public int Damage { get; set; }

    public DrovaneProjectile? OwnerProjectile { get; set; }

    protected override void OnCreated() => _area = Require<Collider>();

    protected override void OnEnabled() => _isDone = false;

    protected override void OnUpdate(float seconds)
    {
        if (_isDone)
            return;

        _isDone = true;
        // A death may set off the next explosion, which asks the same question.
        _victims.Clear();
        var targets = DrovaneLayerManager.MakeOwnerRelative(TargetLayerMask, OwnerProjectile?.OwnerCharacter);
        foreach (var collider in Found.AsSpan(0, Physics.Overlap(_area, Found)))
            if (targets.Has(collider.Object.Layer) && collider.GetAbove<Health>() is { } health && !_victims.Contains(health))
                _victims.Add(health);
        for (var i = 0; i < _victims.Count; i++)
            _victims[i].Damage(Damage, Object);
    }
}
