using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Effects;

/// <summary>A ring around its owner that may burn hostile shots, and sets those nearby on fire.</summary>
public sealed class FlameShield : Component
{
    private const float DotInterval = 0.5f;

    private DrovaneCharacter _owner = null!;
    private int _shieldChance;
    private float _fireRadius;
    private int _fireChance;
    private float _waited;

    [Authored("Flares up when a shot burns.", Required = true)] public Particles Flare { get; init; } = null!;

    [Authored("Where a shot burned.")] public string BulletDeathEffect { get; init; } = "";

    public void Initialize(DrovaneCharacter owner, float shieldRadius, int shieldChance, float fireRadius, int fireChance)
    {
        _owner = owner;
        _shieldChance = shieldChance;
        _fireRadius = fireRadius;
        _fireChance = fireChance;
        Object.LocalScale = new(shieldRadius);
        Sides.Join(Object, owner);
    }

    protected override void OnUpdate(float seconds)
    {
        _waited += seconds;
        if (_waited < DotInterval || !_owner.Exists())
            return;

        _waited = 0f;
        using var foes = Foes.Near(_owner, Position, _fireRadius);
        foreach (var foe in foes)
            if (Rng.Range(0, 10000) < _fireChance)
                foe.StartDamageOverTime(_owner.Perks.GetDamageOverTimeProperties(DamageOverTimeType.Fire), _owner);
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (!Sides.IsHostileShot(other, _owner) || other.Object.Get<DrovaneProjectile>() is null || Rng.Range(0, 10000) >= _shieldChance
            || !Sides.Swallow(other))
            return;

        Flare.Play();
        RunPools.Spawn(BulletDeathEffect, other.Position);
        Audio.PlayAt("FlameShieldBurn", Position);
    }
}
