using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>A rift that bursts into shots when its owner walks into it.</summary>
public sealed class AnomalyZone : Component
{
    private readonly List<DrovaneCharacter> _targets = [];
    private readonly Comparison<DrovaneCharacter> _nearestFirst;
    private AnomalyPerk? _perk;

    public AnomalyZone() => _nearestFirst = (a, b) =>
        Vector2.DistanceSquared(a.Position, Position).CompareTo(Vector2.DistanceSquared(b.Position, Position));

    public enum ProjectilePattern
    {
        Random = 0,
        RandomCircle = 1,
        RandomEnemy = 2,
        NearestEnemy = 3,
    }

    [Authored("Where its shots go.")] public ProjectilePattern Pattern { get; init; } = ProjectilePattern.RandomCircle;

    [Authored("What it fires.")] public string Projectile { get; init; } = "";

    [Authored("Appears when it bursts.")] public string ShootingVfx { get; init; } = "";

    [Authored("Sounds when it bursts.")] public string ShootingSfx { get; init; } = "";

    public void Spawn(AnomalyPerk perk, Vector2 place)
    {
        (_perk, Position) = (perk, place);
        Sides.Colour(Object, perk.Owner);
        Object.Active = true;
    }

    protected override void OnDisabled()
    {
        _perk?.DespawnAnomaly(this);
        _perk = null;
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (_perk.OrNull() is not { } perk || other.Object.Get<DrovaneCharacter>() != perk.Owner)
            return;

        RunPools.Spawn(ShootingVfx, Position);
        Audio.PlayAt(ShootingSfx, Position);
        Burst(perk.Owner, Rng.Range(perk.Numbers.MinProjectiles, perk.Numbers.MaxProjectiles), perk.Numbers.Damage);
        Object.Active = false;
    }

    private void Burst(DrovaneCharacter owner, int count, int damage)
    {
        ResolveTargets(owner);
        var start = Rng.Range(0f, MathF.Tau);
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(start + i * MathF.Tau / count);
            var way = Pattern == ProjectilePattern.RandomCircle ? new(cos, sin)
                : i < _targets.Count ? _targets[i].Position - Position : Rng.Direction();
            HelperShots.Fire(Projectile, owner, Position, way, damage);
        }
        _targets.Clear();
    }

    private void ResolveTargets(DrovaneCharacter owner)
    {
        if (Pattern is ProjectilePattern.Random or ProjectilePattern.RandomCircle)
            return;

        using var foes = Foes.Near(owner, Position, float.PositiveInfinity);
        foreach (var foe in foes)
            if (foe.Object.Layer != DrovaneLayerManager.NoCollisionLayer)
                _targets.Add(foe);
        if (Pattern == ProjectilePattern.RandomEnemy)
            Rng.Shuffle(_targets);
        else
            _targets.Sort(_nearestFirst);
    }
}
