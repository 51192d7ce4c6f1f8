using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using static Drovane.Views.AssetRepositoryConverters;

namespace Drovane.Views;

/// <summary>How equipment, the components for it and skins are called and shown.</summary>
public static class EquipmentConverters
{
    private const string Component = "Component";

    [Converter] public static string GetEquipmentName(string? id) => string.IsNullOrEmpty(id) ? "" : Texts.Get("Equipment.Name." + id);

    [Converter] public static string GetEquipmentDescription(string id) => Texts.Get("Equipment.Description." + id);

    [Converter] public static string GetEquipmentRarity(int rarity) => RarityConverters.GetRarityText(rarity);

    public static string GetEquipmentNameWithRarity(string id, int rarity) =>
        Texts.Get("Equipment.WithRarity{Name}{Rarity}", GetEquipmentName(id), GetEquipmentRarity(rarity));

    [Converter] public static Sprite? GetEquipmentIcon(string id) => Find(id);

    /// <summary>The plate of a rarity, to lie behind the icon. None below 0.</summary>
    [Converter] public static Sprite? GetEquipmentBg(int rarity) => rarity < 0 ? null : Find("EquipmentBg" + rarity);

    /// <summary>Stands for the rarity itself, with nothing on it.</summary>
    public static Sprite? GetRarityIcon(int rarity) => rarity < 0 ? null : Find("Rarity" + rarity);

    [Converter] public static Sprite? GetEquipmentTypeIcon(EquipmentType type) => Find($"EquipmentType{type}");

    [Converter] public static string GetEquipmentTypeName(string type) => Texts.Get("EquipmentType." + type);

    public static Sprite? GetTierSprite(EquipmentData? row) => string.IsNullOrEmpty(row?.Tier) ? null : Find("IconTier" + row.Tier);

    public static string[] GetTranslateEquipmentNames(EquipmentType type) =>
        [.. S.GameData.Equipments.Where(row => row.Type == type).Select(row => GetEquipmentName(row.Id))];

    [Converter]
    public static string? GetFirstBaseEffectStatName(EquipmentItemModel item) => DrovaneStatsCalculator.GetStatName(item.EquipmentData, 0);

    /// <summary>With its sign. Only the first stat grows with level and rarity.</summary>
    public static string GetBaseStatValue(EquipmentItemModel item, int index)
    {
        if (item.EquipmentData is not { } row)
            return "";

        var value = index == 0 ? item.BaseEffectStatValue : row.BaseEffectValues.ElementAtOrDefault(index);
        var isPercent = row.BaseEffectOperations.ElementAtOrDefault(index) == StatModifier.OperationTypes.Percent;
        return isPercent ? $"{value / 100:+0;-0}%" : $"{value:+0;-0}";
    }

    /// <summary>Components look like what they are for: a slot, or one piece of equipment.</summary>
    [Converter]
    public static Sprite? GetComponentIcon(string componentId) => IsForSlot(componentId)
        ? Find("Icon_Equipment_" + GetTarget(componentId))
        : Find(componentId) ?? Find(GetTarget(componentId));

    public static Sprite? GetLargeComponentIcon(string componentId) => FindLarge(GetTarget(componentId));

    [Converter] public static string GetComponentEquipmentName(string componentId) => GetEquipmentName(GetTarget(componentId));

    [Converter]
    public static string GetComponentName(string componentId) => componentId == EquipmentModel.ComponentRainbow
        ? Texts.Get("Core.Component.Rainbow.Name")
        : Texts.Get("Core.Component.Generic.Name{Component}",
            IsForSlot(componentId) ? GetEquipmentTypeName(GetTarget(componentId)) : GetComponentEquipmentName(componentId));

    [Converter]
    public static string GetComponentTooltip(string componentId)
    {
        if (componentId == EquipmentModel.ComponentRainbow)
            return Texts.Get("Core.Component.Rainbow.Tooltip");

        return IsForSlot(componentId)
            ? Texts.Get("Core.ComponentRandowOfType.Tooltip{EquipmentType}", GetEquipmentTypeName(GetTarget(componentId)))
            : Texts.Get("Core.Component.Tooltip{Equipment}", GetComponentEquipmentName(componentId));
    }

    public static string GetSkinIconUrl(string? ownerId, string? id) => $"Skin/{ownerId}/{id}";

    /// <summary>A skin without a picture of its own shows its wearer.</summary>
    public static Sprite? GetSkinIcon(string? ownerId, string? id) =>
        Find(GetSkinIconUrl(ownerId, id)) ?? Find("Icon_Character_" + ownerId) ?? Find(ownerId);

    [Converter]
    public static Sprite? GetSkinIcon(string skinFullId)
    {
        var (wearerId, skin) = SkinsModel.GetInfoFromItemId(skinFullId);
        return GetSkinIcon(wearerId, skin);
    }

    [Converter] public static Task<Sprite?> GetSkinIconUrlAsync(string skinFullId) => Task.FromResult(GetSkinIcon(skinFullId));

    public static Task<Sprite?> GetSkinIconUrlAsync(string? ownerId, string? id) => Task.FromResult(GetSkinIcon(ownerId, id));

    public static string GetSkinName(string? wearerId, string? id) => Texts.Find($"Skin.{wearerId}.{id}") ?? Texts.Get("Skin.Name." + id);

    [Converter]
    public static string GetSkinName(string skinId)
    {
        var (wearerId, skin) = SkinsModel.GetInfoFromItemId(skinId);
        return GetSkinName(wearerId, skin);
    }

    [Converter]
    public static string GetCharacterNameFromSkin(string skinId) =>
        SkinsModel.GetInfoFromItemId(skinId).WearerId is { } wearerId ? CharactersConverters.GetCharacterName(wearerId) : "";

    public static int GetSkinRarity(string wearerId, string skin) => S.GameData.GetSkin(skin, wearerId)?.Rarity ?? 0;

    private static bool IsForSlot(string componentId) => Enum.IsDefined(typeof(EquipmentType), GetTarget(componentId));

    private static string GetTarget(string componentId) => componentId.Replace(Component, "");
}
