using Drovane.Kit;

namespace Drovane.Run.Combat;

public enum KnockbackStyles
{
    NoKnockback = 0,
    SetForce = 1,
    AddForce = 2,
    AddDynamicImpulse = 3,
    SetDisplacement = 4,
}

public enum KnockbackDirections
{
    BasedOnOwnerPosition = 0,
    BasedOnSpeed = 1,
}

// How a touch throws both sides back.
public partial class DamageOnTouch
{
    // In units a second. With more a charge would throw its victim into the next one.
    private const float MostRunUp = 3f;

    private Controller? _ownController;
    private Controller? _colliderController;
    private SpeedMeter? _speed;

    [Authored("How victims are pushed.")] public KnockbackStyles DamageCausedKnockbackType { get; set; } = KnockbackStyles.SetForce;

    [Authored("Away from the owner, or with the movement.")] public KnockbackDirections DamageCausedKnockbackDirection { get; init; }

    [Authored("How hard victims are pushed; sideways it always points away.")]
    public Vector2 DamageCausedKnockbackForce { get; set; } = new(10f, 2f);

    [Authored("The same while a skill or perk makes it stronger.")] public Vector2 DamageCausedKnockbackForceWithSkill { get; init; }

    [Authored("Seconds in which victims can't steer against it. Then whoever runs into somebody throws him further.")]
    public float DamageCausedKnockbackSeconds { get; init; }

    [Authored("How it is pushed itself.")] public KnockbackStyles DamageTakenKnockbackType { get; init; }

    [Authored("How hard.")] public Vector2 DamageTakenKnockbackForce { get; init; }

    public bool UseOverrideKnockbackForce { get; set; }

    /// <summary>Pushes even those who are immune, if they allow it.</summary>
    public bool DamageCausedOverrideImmuneToKnockback { get; set; }

    public float DamageCausedKnockbackForceMultiplier { get; set; } = 1f;

    /// <summary>Neither side is pushed.</summary>
    public bool IsKnockbackTemporaryProhibited { get; set; }

    private Vector2 Velocity => _speed?.Velocity ?? default;

    public virtual void ApplyKnockback(Controller target, KnockbackDirections direction, KnockbackStyles style, Vector2 force)
    {
        var isLeft = direction == KnockbackDirections.BasedOnOwnerPosition
            ? target.Position.X < (Owner.OrNull() ?? Object).Position.X
            : target.Speed.X - Velocity.X >= 0f;
        force.X = isLeft ? -MathF.Abs(force.X) : MathF.Abs(force.X);
        switch (style)
        {
            case KnockbackStyles.SetForce: target.SetForce(force); break;
            case KnockbackStyles.AddForce: target.AddForce(force); break;
            case KnockbackStyles.AddDynamicImpulse: target.AddImpulse(force); break;
            case KnockbackStyles.SetDisplacement: target.Displace(force); break;
        }
    }

    private void PrepareKnockback()
    {
        _ownController = Get<Controller>();
        if (DamageCausedKnockbackDirection == KnockbackDirections.BasedOnSpeed || DamageTakenKnockbackForce != Vector2.Zero)
            _speed = Object.Add<SpeedMeter>();
    }

    private void GiveKnockback(Health health)
    {
        _colliderController = health.Get<Controller>();
        var force = UseOverrideKnockbackForce ? DamageCausedKnockbackForceWithSkill : DamageCausedKnockbackForce;
        if (_colliderController is null || force == Vector2.Zero || IsKnockbackTemporaryProhibited || health.Invulnerable
            || health.TemporaryInvulnerable)
            return;

        if (health.ImmuneToKnockback && !(DamageCausedOverrideImmuneToKnockback && health.AllowOverrideImmuneToKnockback))
            return;

        // Feet that may steer at once stop the throw within a step, and its victim stays inside the body that threw him.
        if (DamageCausedKnockbackSeconds > 0f)
        {
            force.X += MathF.Min(MathF.Abs(_ownController?.Speed.X ?? 0f), MostRunUp);
            health.Get<HorizontalMovement>()?.LetFly(DamageCausedKnockbackSeconds);
        }
        ApplyKnockback(
            _colliderController, DamageCausedKnockbackDirection, DamageCausedKnockbackType, force * DamageCausedKnockbackForceMultiplier);
    }

    private void TakeKnockback()
    {
        if (IsKnockbackTemporaryProhibited || _ownController is null || _colliderController is null)
            return;

        // Back to where it came from.
        var meeting = _colliderController.Speed - Velocity;
        var force = new Vector2(
            meeting.X >= 0f ? -DamageTakenKnockbackForce.X : DamageTakenKnockbackForce.X,
            meeting.Y >= 0f ? -DamageTakenKnockbackForce.Y : DamageTakenKnockbackForce.Y);
        if (DamageTakenKnockbackType == KnockbackStyles.SetForce)
            _ownController.SetForce(force);
        else if (DamageTakenKnockbackType == KnockbackStyles.AddForce)
            _ownController.AddForce(force);
    }

    /// <summary>Measures how fast an object moves, by whatever moves it.</summary>
    private sealed class SpeedMeter : Component
    {
        private Vector2 _last;

        public Vector2 Velocity { get; private set; }

        protected override void OnEnabled() => (_last, Velocity) = (Position, default);

        protected override void OnUpdate(float seconds)
        {
            if (seconds > 0f)
                Velocity = (Position - _last) / seconds;
            _last = Position;
        }
    }
}
