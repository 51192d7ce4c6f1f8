using System.Reflection;
using Drovane.Model;
using Drovane.Model.Progression;

namespace Drovane.Data;

/// <summary>The value is something that can be given to a player, or several such things with semicolons.</summary>
public class ValidateRewardAttribute(bool allowEmpty = false) : ValidateBase(allowEmpty)
{
    private const string PlayerXpRewardId = "PlayerXp";

    private static readonly string[] ItemKinds =
    [
        PlayerXpRewardId, "CharacterPromotion", "HealthKit", "AdBoostReward", "ComponentRainbow", "Equipment", "Component",
        "KeepsakeFragment", "KeepsakeFragmentNotRndEach", PlayerModel.RewardEnergyInfinite, PlayerModel.RewardEnergyMax,
    ];

    // Which heroes or pets the shards are drawn for.
    private static readonly string[] ShardChoices = ["", "Unlocked", "All", "UnlockedAll", "NotRndEach", "UnlockedNotRndEach"];

    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        Array.TrueForAll(value.Split(';'), reward => GameSpecificValidate(data, reward));

    public override string ConditionsToString(string value) => $"Validate {value} generates a reward";

    protected static bool GameSpecificValidate(object data, string value) =>
        IsInCollection(data, value, "GachaBoxes", "Id")
        || IsEnum<CurrencyType>(RemoveAmountRarity(value))
        || ItemKinds.Contains(RemoveAmountRarity(value))
        || value == "Unlock0StarHero:1"
        || StartsWith(value, "Badge") || StartsWith(value, "Boost")
        || IsForCharacter(data, value)
        || IsForEquipment(data, value)
        || IsKeepsakeFragment(data, value)
        || StartsWith(value, "SkinRarity") || IsSkin(data, value)
        || IsInCollection(data, value, "Perks", "Id")
        || IsInjected(data, value);

    /// <summary>What is given, without how much of it.</summary>
    protected static string RemoveAmountRarity(string value) => value.Split(':')[0];

    protected static bool IsInCollection(object data, string value, string collectionName, string propertyName) =>
        Tables.HasRow(data, collectionName, propertyName, RemoveAmountRarity(value));

    private static bool IsForCharacter(object data, string value) =>
        IsPrefixedItem<ElementalTypes>(value, "ChLvlUpCur")
        || IsPrefixedItem<ElementalTypes>(value, "CharacterShard")
        || IsPrefixedItem(data, value, "Shard", "Characters", "Id")
        || IsPrefixedItem(data, value, "PetShard", "PetCharacters", "Id")
        || IsShardChoice(value, "CharacterShard") || IsShardChoice(value, "PetShard");

    private static bool IsForEquipment(object data, string value) =>
        IsEnum<EquipmentType>(RemoveAmountRarity(value))
        || IsInCollection(data, value, "Equipments", "Id")
        || IsPrefixedItem<EquipmentType>(value, "Component")
        || IsPrefixedItem(data, value, "Component", "Equipments", "Id");

    private static bool IsKeepsakeFragment(object data, string value) =>
        IsPrefixedItem(data, value, "Fragment", "Keepsakes", "Id")
        || IsPrefixedItem(data, value, "KeepsakeFragmentRarityRandomizeEach", "Keepsakes", "Rarity")
        || IsPrefixedItem(data, value, "KeepsakeFragmentRarity", "Keepsakes", "Rarity");

    private static bool IsSkin(object data, string value) =>
        RemoveAmountRarity(value).Split('/') is ["Skin", var owner, var skin]
        && (IsInCollection(data, owner, "Characters", "Id") || IsInCollection(data, owner, "Equipments", "Id"))
        && IsInCollection(data, skin, "Skins", "Id");

    // What stands before the slash is where the caller puts in the rest.
    private static bool IsInjected(object data, string value) =>
        value.Split('/') is [_, var injected] && GameSpecificValidate(data, injected);

    private static bool IsShardChoice(string value, string prefix) =>
        RemoveAmountRarity(value) is var item && item.StartsWith(prefix, StringComparison.Ordinal)
            && ShardChoices.Contains(item[prefix.Length..]);

    private static bool IsPrefixedItem(object data, string value, string prefix, string collectionName, string propertyName) =>
        RemoveAmountRarity(value) is var item && StartsWith(item, prefix)
            && IsInCollection(data, item[prefix.Length..], collectionName, propertyName);

    private static bool IsPrefixedItem<T>(string value, string prefix) where T : struct, Enum =>
        RemoveAmountRarity(value) is var item && StartsWith(item, prefix) && IsEnum<T>(item[prefix.Length..]);

    private static bool IsEnum<T>(string name) where T : struct, Enum => Enum.TryParse<T>(name, out _);

    private static bool StartsWith(string value, string what) =>
        value.Length > what.Length && value.StartsWith(what, StringComparison.Ordinal);
}

/// <summary>The value is something a reward box can hold, which may also be a merchant's offer or what its caller puts in.</summary>
public sealed class ValidateGachaBoxItemAttribute() : ValidateRewardAttribute
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        IsInCollection(data, value, "MerchantContents", "MerchantId")
        || value == "injected"
        || (value.Split('/') is [var first, var second, ..] && GameSpecificValidate(data, first) && GameSpecificValidate(data, second))
        || GameSpecificValidate(data, value);
}

/// <summary>The value names heroes, pets or equipment, with semicolons.</summary>
public sealed class ValidateBannerMainItemAttribute(bool allowEmpty = false) : ValidateRewardAttribute(allowEmpty)
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        Array.TrueForAll(value.Split(';'), item => IsInCollection(data, item, "Characters", "Id")
            || IsInCollection(data, item, "PetCharacters", "Id") || IsInCollection(data, item, "Equipments", "Id"));

    public override string ConditionsToString(string value) => $"Validate {value} is a character, pet or equipment id";
}

public sealed class ValidateSkinOwnerAttribute() : ValidateRewardAttribute
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        IsInCollection(data, value, "Equipments", "Id") || IsInCollection(data, value, "Characters", "Id");
}
