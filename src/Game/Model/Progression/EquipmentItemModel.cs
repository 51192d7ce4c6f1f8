using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A piece of equipment the player owns.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class EquipmentItemModel(int uid, string id, int rarity)
{
    /// <summary>From here on two pieces make a better one, where it takes three below.</summary>
    public const int DeluxeRarity = 7;

    private EquipmentData? _row;

    /// <summary>Tells this piece from others with the same id; 1 or more.</summary>
    [JsonProperty] public int Uid { get; set; } = uid;

    [JsonProperty] public string Id { get; set; } = id;

    [JsonProperty] public int Rarity { get; set; } = rarity;

    [JsonProperty, AlwaysWrite] public int Level { get; set; } = 1;

    public static int TotalNumberRarities => S.GameData.GetEquipmentRaritiesCount();

    /// <summary>Null when the game data has dropped it.</summary>
    public EquipmentData? EquipmentData => _row ??= S.GameData.GetEquipment(Id);

    public EquipmentType EquipmentType => EquipmentData?.Type ?? EquipmentType.Count;

    /// <summary>Its main value, from rarity and level.</summary>
    public int BaseEffectStatValue => S.GameData.GetStatValue(EquipmentData, Rarity, Level);

    /// <summary>What the next level takes. Null when there is none.</summary>
    public EquipmentUpgradesData? UpgradeData => S.GameData.GetEquipmentUpgrade(Level);

    public EquipmentRaritesData? RaritesData => S.GameData.GetEquipmentRarities(Rarity);

    public int UpgradePrice => UpgradeData?.Price ?? int.MaxValue;

    public int MaterialsNeeded => UpgradeData?.Materials ?? int.MaxValue;

    /// <summary>Parts made for it.</summary>
    public int PlayerStandardMaterialsAmount => Materials.GetAmount(EquipmentModel.GetMaterialId(Id));

    /// <summary>Parts that fit anything.</summary>
    public int PlayerRainbowMaterialsAmount => Materials.GetAmount(EquipmentModel.ComponentRainbow);

    public int RainbowMaterialsNeeded => Math.Max(0, MaterialsNeeded - PlayerStandardMaterialsAmount);

    public int RainbowMaterialsUsed => Math.Min(RainbowMaterialsNeeded, PlayerRainbowMaterialsAmount);

    public bool HasUpgradeMaterials => PlayerRainbowMaterialsAmount >= RainbowMaterialsNeeded;

    public bool IsMaxLevel => RaritesData is not { } row || Level >= row.MaxLevel;

    /// <summary>Three alike make no better one any more.</summary>
    public bool IsMaxRarity => IsDeluxe;

    public bool IsDeluxe => Rarity >= DeluxeRarity;

    public bool IsDeluxePlus => Rarity > DeluxeRarity;

    public bool IsMaxDeluxeRarity => Rarity >= TotalNumberRarities - 1;

    public bool CanUpgrade => !IsMaxLevel && HasUpgradeMaterials;

    public bool CanUpgradeWithSoftCurrency =>
        CanUpgrade && Cashier.CanAfford(CurrencyType.Soft, UpgradePrice, currencyExchangeAllowed: false);

    private static InventoryModel<InventoryItemModel> Materials => S.PlayerModel.EquipmentModel.Materials;

    /// <summary>Parts that it took to reach the level.</summary>
    public static int GetMaterialsNeededToReachLevel(int level) =>
        S.GameData.EquipmentUpgrades.Where(row => row.Level < level).Sum(row => row.Materials);

    /// <summary>Coins that it took to reach the level.</summary>
    public static int GetSoftNeededToReachLevel(int level) =>
        S.GameData.EquipmentUpgrades.Where(row => row.Level < level).Sum(row => row.Price);

    public override string ToString() => $"{Id}, level: {Level}, rarity: {Rarity}";
}
