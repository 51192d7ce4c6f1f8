using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Abilities;

/// <summary>Shows one of several models. The weapon moves from hand to hand.</summary>
public sealed class DrovaneCharacterSwitchModel : CharacterSwitchModel
{
    [Authored("What the weapon hangs on, one for each model.", Required = true)]
    public List<SceneObject> CharacterWeaponHolders { get; init; } = [];

    protected override void Initialization()
    {
        if (CharacterWeaponHolders.Count != CharacterModels.Count)
            S.Log.Error("Character weapon holders count is not same as Character Models count. Weapon switching will not work!");
        base.Initialization();
    }

    public override void SwitchModel(int index)
    {
        base.SwitchModel(index);
        (Character as DrovaneCharacter)?.InitRenderers();
        if (CharacterWeaponHolders.Count != CharacterModels.Count || Character.FindAbility<CharacterHandleWeapon>() is not { } hands)
            return;

        hands.WeaponAttachment = CharacterWeaponHolders[CurrentIndex];
        Get<CharacterSetProjectileSpawn>()?.ProjectileSpawnPosition = hands.WeaponAttachment;
        if (hands.CurrentWeapon is not { } weapon)
            return;

        weapon.Object.SetParent(hands.WeaponAttachment, keepPlace: false);
        weapon.Get<DrovaneLaserSight>()?.LaserActive(true);
    }
}
