using System.Runtime.CompilerServices;
using Drovane.Run.Weapons;

namespace Drovane.Kit;

/// <summary>Flies straight on until its time is up.</summary>
[Order(200)]
public class ProjectileBase : PoolableObject
{
    private const float SpeedUnit = 0.1f;

    private double _since;
    private float _speedBefore;
    private Curve? _curveBefore;

    [Authored("Tenths of a unit a second.")] public float Speed { get; set; } = 180f;

    [Authored("Gained each second.")] public float Acceleration { get; set; }

    [Authored("Its speed over its life time, as a share.")] public Curve? SpeedMultiplierCurve { get; set; }

    [Authored("Turns to where it flies.")] public bool FaceDirection { get; init; } = true;

    [Authored("May hurt the one who fired it.")] public bool DamageOwner { get; set; }

    /// <summary>Of length 1.</summary>
    public Vector2 Direction { get; protected set; } = Vector2.UnitX;

    /// <summary>World units a second.</summary>
    public Vector2 Velocity => Direction * (Speed * SpeedUnit);

    /// <summary>Time passes this much faster for it.</summary>
    public float TimeModifier { get; set; } = 1f;

    /// <summary>What fired it.</summary>
    public Weapon? Weapon { get; private set; }

    /// <summary>Who fired it.</summary>
    public SceneObject? Owner { get; private set; }

    /// <summary>Before the owner, while it is still switched off.</summary>
    public virtual void SetWeapon(Weapon? weapon) => Weapon = weapon;

    public virtual void SetOwner(SceneObject? owner) => Owner = owner;

    public virtual void SetDirection(Vector2 direction)
    {
        Direction = UtilsMath.Unit(direction);
        if (FaceDirection)
            Rotation = MathF.Atan2(direction.Y, direction.X) * (180f / MathF.PI);
    }

    protected override void OnCreated() => (_speedBefore, _curveBefore) = (Speed, SpeedMultiplierCurve);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _since = Time.Now;
    }

    // Here, since the next shooter arms it before it appears.
    protected override void OnDisabled() => (Speed, SpeedMultiplierCurve, TimeModifier) = (_speedBefore, _curveBefore, 1f);

    protected override void OnUpdate(float seconds)
    {
        Movement(seconds * TimeModifier);
        base.OnUpdate(seconds);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    protected virtual void Movement(float seconds)
    {
        var share = SpeedMultiplierCurve is not null && LifeTime > 0f ? SpeedMultiplierCurve.At((float)(Time.Now - _since) / LifeTime) : 1f;
        Position += Direction * (Speed * SpeedUnit * share * seconds);
        Speed += Acceleration * seconds;
    }
}
