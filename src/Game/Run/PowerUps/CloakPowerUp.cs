using Drovane.Run.Combat;

namespace Drovane.Run.PowerUps;

/// <summary>Enemies lose sight of the hero. It keeps him from no other pickup.</summary>
public sealed class CloakPowerUp : BasePowerUp
{
    public override void Activate(DrovaneCharacter owner, float duration)
    {
        base.Activate(owner, duration);
        owner.StartCamoCloakPowerUp(duration);
    }

    protected override bool CanActivate(DrovaneCharacter owner) => !owner.IsCloaked();
}
