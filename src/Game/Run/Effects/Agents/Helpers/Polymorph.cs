using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Effects;

/// <summary>A ring of orbs around its host. Hostile shots that come near may turn into bats of the host, each for one orb.</summary>
public sealed class Polymorph : Component
{
    private readonly List<SceneObject> _orbs = [];
    private DrovaneCharacter _host = null!;
    private CircleCollider? _reach;
    private int _chance;
    private int _maxBats;
    private float _rechargeSeconds;
    private float _drainSeconds;
    private float _rechargeIn;
    private int _damage;
    private float _explosionRadius;
    private bool _wasDown;

    [Authored("Degrees a second.")] public float OrbAngularSpeed { get; init; } = 45f;

    [Authored("From the host to the orbs.")] public float OrbOrbitRadius { get; init; } = 1.5f;

    [Authored("An orb.")] public string Orb { get; init; } = "PolymorphOrb";

    [Authored("Where an orb was.")] public string OrbGone { get; init; } = "PolymorphPuff";

    [Authored("A bat.")] public string Bat { get; init; } = "PolymorphBat";

    /// <summary>A second time it only takes the new numbers.</summary>
    public void Initialize(DrovaneCharacter host, float radius, int chance, int maxBats, float rechargeSeconds, float drainSeconds,
        int damage, float explosionRadius)
    {
        _host = host;
        _chance = chance;
        _maxBats = maxBats;
        _rechargeSeconds = rechargeSeconds;
        _drainSeconds = drainSeconds;
        _damage = damage;
        _explosionRadius = explosionRadius;
        _rechargeIn = rechargeSeconds;
        _reach ??= Require<CircleCollider>();
        _reach.Radius = radius;
        Sides.Join(Object, host);
        Refill();
    }

    protected override void OnDisabled()
    {
        while (_orbs.Count > 0)
            LoseOrb();
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_host.Exists() || _host.Condition.Current == Kit.CharacterCondition.Dead)
        {
            while (_orbs.Count > 0)
                LoseOrb();
            _wasDown = true;
            return;
        }

        _rechargeIn -= seconds;
        if (_wasDown || DrovaneLevelManager.Instance is { IsAllEnemiesKilled: true })
            Refill();
        else if (_orbs.Count < _maxBats && _rechargeIn <= 0f)
            Recharge();
        _wasDown = false;
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (!_host.Exists())
            return;

        Position = _host.Position;
        for (var i = 0; i < _orbs.Count; i++)
        {
            var (sin, cos) = MathF.SinCos((float)((i * 360d / _orbs.Count + OrbAngularSpeed * Time.Now) % 360d) * (MathF.PI / 180f));
            _orbs[i].Position = Position + new Vector2(cos, sin) * OrbOrbitRadius;
        }
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (_orbs.Count == 0 || other.Object.Layer != DrovaneLayerManager.HostileProjectileLayer(_host) || Rng.Range(0, 10000) >= _chance
            || other.Object.Get<DrovaneProjectile>() is not { Health: not null } shot)
            return;

        _rechargeIn -= _drainSeconds;
        LoseOrb();
        if (RunPools.Take<PolymorphBat>(Bat) is { } bat)
        {
            bat.Position = shot.Position;
            bat.Initialize(_host, _damage, _explosionRadius);
            Sides.Join(bat.Object, _host);
            Sides.ColourEither(bat.Object, _host);
            bat.Object.Active = true;
        }
        shot.Vanish();
    }

    private void Refill()
    {
        while (_orbs.Count < _maxBats && Recharge()) { }
    }

    private bool Recharge()
    {
        _rechargeIn = _rechargeSeconds;
        if (RunPools.Spawn(Orb, Position) is not { } orb)
            return false;

        Sides.ColourEither(orb, _host);
        _orbs.Add(orb);
        return true;
    }

    private void LoseOrb()
    {
        var orb = _orbs[^1];
        _orbs.RemoveAt(_orbs.Count - 1);
        RunPools.Spawn(OrbGone, orb.Position);
        orb.Active = false;
    }
}
