/*
 * Decides by a row's type whether it applies to a given hero, and answers false for a type it
 * doesn't list. A Character row matches the hero's id or the name of the hero's element; a Skin
 * row tries the hero first, then the equipped weapon.
 */
using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.Model.LiveOps;

public static class DrovaneLiveOpsHelpers
{
    /// <summary>The rule is about this hero, what the hero wears, or what the player has ever owned.</summary>
    public static bool CanApplyLiveOpsDataType(LiveOpsData row, string characterId)
    {
        var player = S.PlayerModel;
        return row.Type switch
        {
            "Character" => row.Id == characterId
                || row.Id == player.CharactersModel.Get(characterId)?.CharacterData?.ElementalType.ToString(),
            "Equipment" => player.EquipmentModel.HasEquimpent(row.Id),
            "Skin" => Wears(characterId) || (player.EquipmentModel.GetEquippedItem(EquipmentType.Weapon) is { } weapon && Wears(weapon.Id)),
            _ => false,
        };

        // An empty Info accepts either wearer; otherwise it must be the id of the hero or weapon
        // asked about.
        bool Wears(string wearer) => (row.Info == "" || row.Info == wearer) && player.SkinsModel.SkinWorn(wearer, row.Id);
    }
}
