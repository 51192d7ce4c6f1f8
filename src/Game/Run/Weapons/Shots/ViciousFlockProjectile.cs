using Drovane.Run.Combat;
using Drovane.Run.Effects;

namespace Drovane.Run.Weapons;

/// <summary>A crow: rises, goes for the healthiest enemy, and brakes after each hit. No perk of its owner changes it.</summary>
public sealed class ViciousFlockProjectile : DrovaneProjectile
{
    private Flight _flight;
    private float _since;
    private float _speedAtHit;
    private float _acceleration;

    private enum Flight
    {
        Ascend,
        Track,
        Collided,
    }

    [Authored("Seconds for which it rises.")] public float AscendDuration { get; init; }
    [Authored("Seconds for which it brakes.")] public float DurationFromCollisionToStop { get; init; }
    [Authored("Its speed meanwhile, as a share; falls evenly if left out.")] public Curve? CollisionDecelerationCurve { get; init; }
    [Authored("Its drawing, mirrored while it flies left.")] public Picture? Flutter { get; init; }
    [Authored("Sounds at its end.")] public string CrowDeathSfx { get; init; } = "PlayerPerkViciousFlock";
    [Authored("So many times in a hundred.")] public int CrowDeathSfxChancePercent { get; init; } = 20;

    public override ProjectileKind Kind => ProjectileKind.ViciousFlock;

    protected override void OnCreated()
    {
        base.OnCreated();
        _acceleration = Acceleration;
        DamageOnTouch?.OnCollideWithHealth += StartDeceleration;
        Health?.OnDeath += Caw;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Change(Flight.Ascend);
    }

    protected override void Movement(float seconds)
    {
        base.Movement(seconds);
        _since += seconds;
        if (_flight != Flight.Track && _since >= (_flight == Flight.Ascend ? AscendDuration : DurationFromCollisionToStop))
            Change(Flight.Track);
        else if (_flight == Flight.Collided && Object.Active)
        {
            var share = _since / DurationFromCollisionToStop;
            Speed = MathF.Max(CollisionDecelerationCurve?.At(share) ?? 1f - share, 0f) * _speedAtHit;
        }
        Flutter?.FlipX = Direction.X < 0f;
    }

    protected override void DetectTarget()
    {
        if (HomingTarget.OrNull() is not { Object.ActiveInScene: true } && OwnerCharacter.Exists())
            HomingTarget = ViciousFlock.GetMostHealthyEnemy(OwnerCharacter);
    }

    protected override void UpdateFollowTarget(Vector2 way, float mostRadians)
    {
        if (_flight == Flight.Track)
            base.UpdateFollowTarget(Unsettle(way), mostRadians);
    }

    private void StartDeceleration(Health hit)
    {
        if (_flight == Flight.Collided)
            return;

        _speedAtHit = Speed;
        Change(Flight.Collided);
    }

    private void Change(Flight flight)
    {
        (_flight, _since) = (flight, 0f);
        Acceleration = flight == Flight.Collided ? 0f : _acceleration;
    }

    private void Caw()
    {
        if (Rng.Range(0, 100) < CrowDeathSfxChancePercent)
            Audio.PlayAt(CrowDeathSfx, Position);
    }
}
