using Drovane.Model.Progression;
using Drovane.Run.Combat;

namespace Drovane.Screens.Heroes;

/// <summary>
/// A hero as he is to be seen.
/// Skins are null for the usual look; unknown ones, which other players may send, count as that.
/// </summary>
public sealed record HeroLook(string Id, string? Skin = null, string? WeaponId = null, string? WeaponSkin = null, string? ArmorId = null)
{
    public Sprite? Art => S.GameData.GetCharacter(Id) is not { } row ? null
        : (string.IsNullOrEmpty(Skin) ? null : Assets.Get<Sprite>($"{row.AssetAddress}/{Skin}")) ?? Assets.Get<Sprite>(row.AssetAddress);

    public Sprite? Armor => HeroCustomize.GetArmor(ArmorId, Skin);

    /// <summary>With the skins, the weapon and the armour that the player has chosen.</summary>
    public static HeroLook OfLocalPlayer(string id)
    {
        var skins = S.PlayerModel.SkinsModel;
        var weapon = WeaponCustomize.GetLocalPlayerEquippedWeaponId();
        return new(id, skins.GetCharacterSkin(id), weapon, skins.GetSkin(weapon),
            S.PlayerModel.EquipmentModel.GetEquippedItem(EquipmentType.Armor)?.Id);
    }
}
