namespace Drovane.Run.Weapons;

/// <summary>Turns its shots to where they fly, and can fire single ones anywhere.</summary>
public partial class ShotgunWeapon : ProjectileWeapon
{
    private readonly List<SceneObject> _spawned = [];

    /// <summary>One more shot, of the weapon's kind unless another is given. The same list at every call.</summary>
    public virtual IReadOnlyList<SceneObject> SpawnExtraProjectile(Vector2 position, Vector2 direction, SceneObject? projectile = null) => _spawned;
}
