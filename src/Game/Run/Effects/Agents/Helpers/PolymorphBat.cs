using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Hangs about for a while, then flies straight at the nearest enemy and bursts at the first touch.</summary>
public sealed class PolymorphBat : Component
{
    private DrovaneCharacter _host = null!;
    private Vector2 _direction;
    private float _stillLeft;
    private int _damage;
    private float _radius;

    [Authored("Seconds before it flies.")] public FloatRange StillSeconds { get; init; } = new(5f, 6f);

    [Authored("Units a second.")] public float Speed { get; init; } = 10f;

    [Authored("It bursts when an enemy is this near.")] public float DetectionRadius { get; init; } = 0.8f;

    [Authored("Appears when it bursts, as large as that reaches.")] public string Explosion { get; init; } = "";

    public void Initialize(DrovaneCharacter host, int damage, float radius)
    {
        _host = host;
        _damage = damage;
        _radius = radius;
        _direction = default;
        _stillLeft = StillSeconds.Pick();
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_host.Exists() || _host.Condition.Current == Kit.CharacterCondition.Dead
            || DrovaneLevelManager.Instance is null or { IsAllEnemiesKilled: true })
        {
            Explode();
            return;
        }

        _stillLeft -= seconds;
        if (_stillLeft <= 0f && _direction == default && Foes.FindTarget(_host, Position) is { } target)
            _direction = UtilsMath.Unit(target.Position - Position);
        Position += _direction * (Speed * seconds);
        using var near = Foes.Near(_host, Position, DetectionRadius);
        foreach (var _ in near)
            Explode();
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (DrovaneLayerManager.HostileTargetLayerMask(_host).Has(other.Object.Layer))
            Explode();
    }

    private void Explode()
    {
        if (!Object.Active)
            return;

        Object.Active = false;
        RunPools.Spawn(Explosion, Position, _radius);
        _host.OrNull()?.DamageEnemiesInRadius(Position, _radius, _damage, 0f, Services.CoreGameFloatingTextType.DamageNormalToEnemy);
    }
}
