using Drovane.Kit;

namespace Drovane.Run.Weapons;

/// <summary>Fires projectiles from a pool.</summary>
public partial class ProjectileWeapon : Weapon
{
    [Authored("Joins the shots of one use.")] public SceneObject? ProjectileLinkBeamPrefab { get; init; }

    public ObjectPooler? ObjectPooler { get; set; }

    /// <summary>Where its shots appear.</summary>
    public Vector2 SpawnPosition { get; protected set; }
}
