/*
 * Stores the item that an event's runs aim at and picks a first one for the player. Init prefers
 * what is worn and falls back to the first unlocked item of the target type in the game data.
 * GetSlotsToLookAt says where to look for worn items, GetTypes which kinds of equipment fit.
 */
using Drovane.Model.Progression;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>The item the player wants from an event's runs.</summary>
public sealed class LiveEventTargetRewardModel
{
    public const string TypeGun = "Gun";
    public const string TypeArmor = "Armor";
    public const string TypeGear = "Gear";
    public const string TypeGloveBoots = "GloveBoots";
    public const string TypeHero = "Hero";
    public const string TypeGearLeft = "GearLeft";
    public const string TypeGearRight = "GearRight";
    public const string TypeGloves = "Gloves";
    public const string TypeBoots = "Boots";

    [JsonProperty("TR")] public string? TargetRewardId { get; set; }

    /// <summary>Drops at the first rarity.</summary>
    [JsonProperty("TRR")] public int TargetRewardAmountReceived { get; set; }

    /// <summary>Drops at the second rarity.</summary>
    [JsonProperty("TRR2")] public int TargetRewardAmountReceived2 { get; set; }

    // Until the player chooses, runs drop more of what is worn.

    public void Init(string targetType) => TargetRewardId = GetUnlockedTargetReward(targetType);

    /// <summary>What is worn, or else the first thing that can be won now. Null when there is none.</summary>
    public static string? GetUnlockedTargetReward(string targetType)
    {
        // Only the first filled slot counts. If its item is locked, the other slots aren't tried
        // and the choice goes to the default targets.
        var worn = targetType == TypeHero
            ? S.GameData.GetCharacter(S.PlayerModel.CurrentCharacter)?.CurrencyType.ToString()
            : GetSlotsToLookAt(targetType).Select(GetEquippedItem).FirstOrDefault(id => id is not null);
        return worn is not null && !LiveEventHelpers.IsLocked(worn)
            ? worn
            : GetDefaultTargets(targetType).Find(id => !LiveEventHelpers.IsLocked(id));
    }

    public static string? GetEquippedItem(EquipmentType slotType) => S.PlayerModel.EquipmentModel.GetEquippedItem(slotType)?.Id;

    /// <summary>
    /// Keeps the order of the game data, which decides the fallback target. Rows marked
    /// DropOnlyIfYouOwn are left out even if the player owns them.
    /// </summary>
    public static List<string> GetDefaultTargets(string targetType)
    {
        var gameData = S.GameData;
        if (targetType == TypeHero)
            return [.. gameData.Characters.Where(row => !row.DropOnlyIfYouOwn).Select(row => row.Id)];

        // An unknown target type has no equipment types, so the list is empty and the target
        // becomes null.
        var types = GetTypes(targetType);
        return [.. gameData.Equipments.Where(row => !row.DropOnlyIfYouOwn && types.Contains(row.Type)).Select(row => row.Id)];
    }

    /// <summary>
    /// Order matters here: for GearRight the right slot is asked before the general one, and for
    /// GloveBoots the boots before the gloves.
    /// </summary>
    private static EquipmentType[] GetSlotsToLookAt(string targetType) => targetType switch
    {
        TypeGearRight => [EquipmentType.GearRight, EquipmentType.Gear],
        TypeGearLeft => [EquipmentType.GearLeft, EquipmentType.Gear],
        TypeGloveBoots => [EquipmentType.Boots, EquipmentType.Gloves],
        _ => GetTypes(targetType),
    };

    /// <summary>
    /// Also serves as the slot order for target types that GetSlotsToLookAt doesn't list, so Gear
    /// looks at the general slot, then left, then right.
    /// </summary>
    public static EquipmentType[] GetTypes(string targetType) => targetType switch
    {
        TypeGun => [EquipmentType.Weapon],
        TypeArmor => [EquipmentType.Armor],
        TypeGear => [EquipmentType.Gear, EquipmentType.GearLeft, EquipmentType.GearRight],
        TypeGearLeft => [EquipmentType.Gear, EquipmentType.GearLeft],
        TypeGearRight => [EquipmentType.Gear, EquipmentType.GearRight],
        TypeGloveBoots => [EquipmentType.Gloves, EquipmentType.Boots],
        TypeGloves => [EquipmentType.Gloves],
        TypeBoots => [EquipmentType.Boots],
        _ => [],
    };
}
