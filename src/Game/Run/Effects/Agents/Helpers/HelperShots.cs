using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Effects;

/// <summary>Shots of drones, turrets and the like: as strong as the helper says, whatever else its owner's perks do to shots.</summary>
internal static class HelperShots
{
    public static DrovaneProjectile? Fire(string templateId, DrovaneCharacter owner, Vector2 from, Vector2 direction, int damage)
    {
        if (RunPools.Take<DrovaneProjectile>(templateId) is not { } shot)
            return null;

        shot.Position = from;
        shot.SetOwner(owner.Object);
        (shot.IsSpecial, shot.IsProjectileBasedDamage) = (true, false);
        shot.DamageOnTouch?.DamageCaused = damage;
        shot.Object.Active = true;
        shot.SetDirection(direction.LengthSquared() > 1e-10f ? Vector2.Normalize(direction) : Vector2.UnitX);
        return shot;
    }
}
