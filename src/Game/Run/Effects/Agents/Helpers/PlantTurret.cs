using Drovane.Data;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>A plant that fires until it withers.</summary>
public sealed class PlantTurret : Component
{
    private const string Bullet = "PlantTurretBullet";

    private static readonly ConfigValue<int> MinimumDamage = new("Core.MinimumDamage", 50);

    private DrovaneCharacter _owner = null!;
    private Animator? _animator;
    private float _interval;
    private float _nextIn;
    private float _left;
    private int _damage;

    [Authored("From where it fires.", Required = true)] public SceneObject Muzzle { get; init; } = null!;

    [Authored("Turns to its target.", Required = true)] public Drawable Look { get; init; } = null!;

    [Authored("Appears when it withers.")] public string WitherEffect { get; init; } = "";

    [Authored("Sounds with each shot.")] public string ShootSfx { get; init; } = "";

    public void Initialize(DrovaneCharacter owner, int damage, float interval, float seconds)
    {
        _owner = owner;
        _damage = Math.Max(damage, MinimumDamage.Value);
        _interval = interval;
        _left = seconds;
        _nextIn = 0f;
    }

    protected override void OnCreated() => _animator = GetBelow<Animator>(inactive: true);

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left <= 0f || !_owner.Exists())
        {
            RunPools.Spawn(WitherEffect, Position);
            Object.Active = false;
            return;
        }

        _nextIn -= seconds;
        if (_nextIn > 0f)
            return;

        _nextIn = _interval;
        if (Foes.FindTarget(_owner, Muzzle.Position) is not { } target)
            return;

        Look.FlipX = target.Position.X < Position.X;
        _animator?.Trigger("Shoot");
        if (HelperShots.Fire(Bullet, _owner, Muzzle.Position, target.Position - Muzzle.Position, _damage) is not null)
            Audio.PlayAt(ShootSfx, Position);
    }
}
