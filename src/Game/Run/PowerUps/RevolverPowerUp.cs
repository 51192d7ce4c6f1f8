using Drovane.Model.Run;
using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.Run.PowerUps;

/// <summary>An ally that shoots along, until its time is up or it is knocked out.</summary>
public sealed class RevolverPowerUp : BasePowerUp
{
    private DrovaneCharacter? _owner;

    [Authored("Its damage, in hundredths of a percent of the hero's.")] public int DamagePercent { get; init; } = 8000;

    public override void Activate(DrovaneCharacter owner, float duration)
    {
        base.Activate(owner, duration);
        // Another of the team may have had it before: it died with that one, and was as strong as he.
        GetBelow<AIActionPetTargetAndShoot>()?.SetPlayer(owner);
        Get<DrovaneCharacter>()?.ProjectileBaseDamage = (Maybe.PlayerModel?.CoreGameModel?.BaseDamage ?? 0).ApplyPercentage(DamagePercent);
        _owner = owner;
        owner.PowerUps.StartRevolverUp(duration);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Require<Health>().OnDeath += OnLifetimeExpires;
    }

    protected override void OnLifetimeExpires()
    {
        base.OnLifetimeExpires();
        // The hero's record may have run out a frame earlier, and hold the next power-up by now.
        if (_owner?.PowerUps.ActivePowerUp == Object)
            _owner.PowerUps.StopRevolverUp();
        _owner = null;
    }
}
