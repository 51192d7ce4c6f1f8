namespace Drovane.Kit;

/// <summary>Flies straight on until its time is up.</summary>
[Order(200)]
public class ProjectileBase : PoolableObject
{
    private const float SpeedUnit = 0.1f;

    private double _since;
    private float _speedBefore;
    private bool _isFlipped;

    [Authored("Tenths of a unit a second.")] public float Speed { get; set; } = 180f;

    [Authored("Gained each second.")] public float Acceleration { get; set; }

    [Authored("Its speed over its life time, as a share.")] public Curve? SpeedMultiplierCurve { get; init; }

    [Authored("Turns to where it flies.")] public bool FaceDirection { get; init; } = true;

    [Authored("Its drawing looks to the right.")] public bool ProjectileIsFacingRight { get; init; } = true;

    [Authored("May hurt the one who fired it.")] public bool DamageOwner { get; set; }

    public Vector2 Direction { get; set; } = Vector2.UnitX;

    /// <summary>Time passes this much faster for it.</summary>
    public float TimeModifier { get; set; } = 1f;

    /// <summary>What fired it.</summary>
    public Component? Weapon { get; private set; }

    /// <summary>Who fired it.</summary>
    public SceneObject? Owner { get; private set; }

    /// <summary>Before the owner, while it is still switched off.</summary>
    public virtual void SetWeapon(Component? weapon) => Weapon = weapon;

    public virtual void SetOwner(SceneObject? owner) => Owner = owner;

    /// <param name="turn">Degrees of the weapon.</param>
    /// <param name="isFacingRight">Where its owner looks.</param>
    public virtual void SetDirection(Vector2 direction, float turn, bool isFacingRight)
    {
        Direction = direction;
        if (FaceDirection)
            Rotation = turn;
        if (_isFlipped == (isFacingRight != ProjectileIsFacingRight))
            return;

        _isFlipped = !_isFlipped;
        Flip();
    }

    protected override void OnCreated() => _speedBefore = Speed;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _since = Time.Now;
    }

    // Here, since the next shooter arms it before it appears.
    protected override void OnDisabled() => (Speed, TimeModifier) = (_speedBefore, 1f);

    protected override void OnUpdate(float seconds)
    {
        Movement(seconds * TimeModifier);
        base.OnUpdate(seconds);
    }

    protected virtual void Movement(float seconds)
    {
        var share = SpeedMultiplierCurve is not null && LifeTime > 0f ? SpeedMultiplierCurve.At((float)(Time.Now - _since) / LifeTime) : 1f;
        Position += Direction * (Speed * SpeedUnit * share * seconds);
        Speed += Acceleration * seconds;
    }

    /// <summary>Mirrors its drawing.</summary>
    protected virtual void Flip() => Object.LocalScale *= new Vector2(-1f, 1f);
}
