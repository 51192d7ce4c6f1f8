using Drovane.Run.Combat;
using Drovane.Run.Effects;

namespace Drovane.Run.PowerUps;

/// <summary>Nothing hurts the hero.</summary>
public sealed class ShieldPowerUp : BasePowerUp
{
    private PlayerShield _shield = null!;

    public override void Activate(DrovaneCharacter owner, float duration)
    {
        base.Activate(owner, duration);
        owner.PowerUps.StartPowerUp(PowerUpModifierType.PlayerShield, duration, 0);
        owner.Shields?.StartPowerUpShield(_shield, duration);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _shield = Require<PlayerShield>();
    }

    protected override void OnLifetimeExpires() => _shield.Deactivate();
}
