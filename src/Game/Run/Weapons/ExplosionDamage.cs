namespace Drovane.Run.Weapons;

/// <summary>Hurts everybody around it once. The hit counts as one of the shot that exploded.</summary>
public partial class ExplosionDamage : Component
{
    [Authored("Whom it hurts.")] public LayerMask TargetLayerMask { get; set; }

    public int Damage { get; set; }

    public DrovaneProjectile? OwnerProjectile { get; set; }
}
