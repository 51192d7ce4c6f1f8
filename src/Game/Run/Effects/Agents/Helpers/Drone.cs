using Drovane.Run.Arena;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Circles its host and hurts whoever gets in its way. All drones of a host are spread evenly.</summary>
public class Drone : Component
{
    private const string Bullet = "DroneBullet";

    // Half of what it measures.
    private const float Size = 0.4f;

    // From before a fighter to behind him.
    private const int OrdersBehind = 4;

    private readonly List<Picture> _looks = [];
    private bool _isBehind;
    private float _radius;
    private float _place;
    private float _angle;
    private int _damageOnHit;
    private int _attackDamage;
    private float _attackInterval;
    private float _attackIn;

    [Authored("Sets on fire whom it touches.")] public DamageOverTimeType DamageOverTimeType { get; init; }

    [Authored("Sounds when it comes.")] public string SpawnSfx { get; init; } = "";

    [Authored("Appears when it is used up.")] public string DeathEffect { get; init; } = "";

    [Authored("Sounds when it is used up.")] public string DeathSfx { get; init; } = "";

    /// <summary>Degrees a second.</summary>
    public float Speed { get; set; }

    protected DrovaneCharacter? Host { get; private set; }

    public void Initialize(DrovaneCharacter host, float radius, float speed, int damageOnHit)
    {
        Host = host;
        _radius = radius;
        Speed = speed;
        _damageOnHit = damageOnHit;
        Sides.Join(Object, host);
        AuraMaskRenderer.RegisterSpawn(Object, host);
        Position = host.Position;
        Audio.PlayAt(SpawnSfx, Position);
    }

    /// <summary>Its place among all drones of the host.</summary>
    public void SetIndex(int index, int count) => (_place, _angle) = (index * 360f / count, 0f);

    /// <param name="damage">Of each shot.</param>
    /// <param name="rateOfFire">Shots in a thousand seconds; 0 for none.</param>
    public void SetAttack(int damage, int rateOfFire) =>
        (_attackDamage, _attackInterval) = (damage, rateOfFire > 0 ? 1000f / rateOfFire : 0f);

    protected override void OnCreated() => Object.GetAllBelow(_looks, inactive: true);

    protected override void OnUpdate(float seconds)
    {
        if (!Host.Exists())
            return;

        _angle += Speed * seconds;
        var (sin, cos) = MathF.SinCos((_angle + _place) * (MathF.PI / 180f));
        // The lower half is flat, as below its host is the ground. There it passes behind him, who stays in sight.
        var height = sin < 0f ? MathF.Min(_radius, MathF.Max(0f, Host.Controller.Size.Y * 0.5f - Size)) : _radius;
        Position = Host.Position + new Vector2(cos * _radius, sin * height);
        GoBehind(sin < 0f);
        _attackIn -= seconds;
        if (_attackInterval <= 0f || _attackIn > 0f)
            return;

        _attackIn = _attackInterval;
        if (Host.CurrentTarget.OrNull() is { } target)
            HelperShots.Fire(Bullet, Host, Position, target.Position - Position, _attackDamage);
    }

    private void GoBehind(bool isBehind)
    {
        if (_isBehind == isBehind)
            return;

        _isBehind = isBehind;
        foreach (var look in _looks)
            look.Order += isBehind ? -OrdersBehind : OrdersBehind;
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (Object.Active && Host.Exists() && DrovaneLayerManager.HostileTargetLayerMask(Host).Has(other.Object.Layer)
            && other.GetAbove<DrovaneCharacter>() is { } victim)
            Hurt(victim);
    }

    protected virtual void Hurt(DrovaneCharacter victim)
    {
        victim.SufferFrom(Host!, _damageOnHit);
        if (DamageOverTimeType != DamageOverTimeType.None)
            victim.StartDamageOverTime(Host!.Perks.GetDamageOverTimeProperties(DamageOverTimeType), Host);
    }

    /// <summary>Gone; those of its kind that are left change their pace.</summary>
    protected void UseUp()
    {
        if (!Object.Active)
            return;

        RunPools.Spawn(DeathEffect, Position);
        Audio.PlayAt(DeathSfx, Position);
        Object.Active = false;
        Host?.Perks.RemoveDrone(this);
    }
}
