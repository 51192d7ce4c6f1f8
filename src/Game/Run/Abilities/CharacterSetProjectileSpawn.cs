using Drovane.Kit;
using Drovane.Run.Weapons;

namespace Drovane.Run.Abilities;

/// <summary>Whatever gun its fighter holds, the shots leave from one place.</summary>
public sealed class CharacterSetProjectileSpawn : CharacterAbility
{
    private CharacterHandleWeapon? _hands;

    [Authored("The place; what the weapon hangs on if left out.")] public SceneObject? ProjectileSpawnPosition { get; set; }

    protected override void Initialization()
    {
        _hands = Character.FindAbility<CharacterHandleWeapon>();
        ProjectileSpawnPosition ??= _hands?.WeaponAttachment;
        if (ProjectileSpawnPosition is null)
            S.Log.Error($"{Object.Name}: CharacterSetProjectileSpawn.projectileSpawnPosition not set");
    }

    protected internal override void ProcessAbility()
    {
        if (_hands?.CurrentWeapon is ProjectileWeapon weapon)
            weapon.ProjectileSpawnTransform = ProjectileSpawnPosition;
    }
}
