using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Hurts once and is gone.</summary>
public sealed class GelatineBlobDrone : Drone
{
    protected override void Hurt(DrovaneCharacter victim)
    {
        base.Hurt(victim);
        UseUp();
    }
}
