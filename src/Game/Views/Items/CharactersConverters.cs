using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Progression;
using static Drovane.Views.AssetRepositoryConverters;

namespace Drovane.Views;

/// <summary>How heroes, their shards, materials and elements are called and shown.</summary>
public static class CharactersConverters
{
    private const string Material = "ChLvlUpCur";

    /// <summary>Shards of a hero who is still to be drawn.</summary>
    public static bool IsRandom(string? id) =>
        id is "CharacterShard" or "CharacterShardUnlocked" or "CharacterShardAll" or "CharacterShardUnlockedAll";

    [Converter] public static string GetCharacterName(string id) => Texts.Get("Character.Name." + id);

    [Converter] public static string GetCharacterDescription(string id) => Texts.Get("Character.Desc." + id);

    [Converter] public static Sprite? GetCharacterIcon(string id) => Find("Icon_Character_" + (IsRandom(id) ? "Random" : id));

    /// <summary>In the skin that the player has chosen for this hero.</summary>
    [Converter]
    public static Task<Sprite?> GetCharacterIconOrSkinAsync(string id) =>
        GetCharacterIconOrSkinAsync(id, S.PlayerModel.SkinsModel.GetCharacterSkin(id));

    public static Task<Sprite?> GetCharacterIconOrSkinAsync(string id, string? skin) =>
        Task.FromResult(string.IsNullOrEmpty(skin) ? GetCharacterIcon(id) : EquipmentConverters.GetSkinIcon(id, skin));

    public static string GetSkinName(string wearerId, string skin, bool includeSkinPrefix)
    {
        var wearer = S.GameData.GetCharacter(wearerId) is null
            ? EquipmentConverters.GetEquipmentName(wearerId)
            : GetCharacterName(wearerId);
        var name = $"{wearer}, {EquipmentConverters.GetSkinName(wearerId, skin)}";
        return includeSkinPrefix ? Texts.Get("Skin.ShowName{Skin}", name) : name;
    }

    [Converter] public static string GetElementalName(ElementalTypes element) => GetElementalName(element.ToString());

    [Converter]
    public static string GetElementalName(string name) => name == nameof(ElementalTypes.None) ? "" : Texts.Get("Elemental." + name);

    [Converter]
    public static string GetElementalTooltip(ElementalTypes element) =>
        element == ElementalTypes.None ? "" : Texts.Get($"Tooltip.Elemental.{element}");

    [Converter]
    public static Sprite? GetElementalIcon(ElementalTypes element) =>
        element == ElementalTypes.None ? null : Find($"Icon_Elemental_{element}");

    public static string GetElementalNameFromLvlUpCurrency(string id) => id.Replace(Material, "");

    [Converter]
    public static Sprite? GetElementalIconFromLvlUpCurrency(string id) => Find("Icon_Elemental_" + GetElementalNameFromLvlUpCurrency(id));

    /// <summary>A material without a picture of its own shows its element.</summary>
    [Converter] public static Sprite? GetCharacterMaterialIcon(string id) => Find("Icon_" + id) ?? GetElementalIconFromLvlUpCurrency(id);

    [Converter]
    public static string GetMaterialName(string id) => id switch
    {
        CharactersModel.RainbowMaterial => Texts.Get("Core.LvlUpCurrency.Rainbow.Name"),
        CharactersModel.Promotion => Texts.Get("Generic.Currency.CharacterPromotion"),
        _ => Texts.Get("Core.LvlUpCurrency.Generic.Name{Element}", GetElementalName(GetElementalNameFromLvlUpCurrency(id))),
    };

    [Converter]
    public static string GetMaterialTooltip(string id) => id switch
    {
        CharactersModel.RainbowMaterial => Texts.Get("Core.LvlUpCurrency.Rainbow.Tooltip"),
        CharactersModel.Promotion => Texts.Get("Tooltip.Currency.CharacterPromotion"),
        _ => Texts.Get("Core.LvlUpCurrency.Tooltip{Element}", GetElementalName(GetElementalNameFromLvlUpCurrency(id))),
    };

    [Converter] public static string GetShardName(string characterId) => Texts.Get("Character.Shard{Name}", GetCharacterName(characterId));

    public static string GetShardName(CurrencyType shard) => GetShardName(shard.ToString().Replace("Shard", ""));

    [Converter]
    public static string GetShardTooltip(string characterId) => Texts.Get("Character.Shard.Tooltip{Name}", GetCharacterName(characterId));

    [Converter]
    public static string GetSuperShardName(string characterId) => Texts.Get("Character.SuperShard{Name}", GetCharacterName(characterId));

    [Converter]
    public static string GetSuperShardTooltip(string characterId) =>
        Texts.Get("Character.SuperShard.Tooltip{Name}", GetCharacterName(characterId));

    [Converter] public static Sprite? GetShardCharacterIcon(string id) => Find("Icon_Shard" + id);

    public static string[] GetTranslateCharacterNames() => [.. S.GameData.Characters.Select(row => GetCharacterName(row.Id))];

    public static string? GetCharacterNotAvailableReason(CharacterData row) =>
        row.NotAvailableReason == "" ? null : Texts.Get("Popup.Characters.NotAvailable." + row.NotAvailableReason);

    public static string GetMainColorFromElement(ElementalTypes element) => ElementConverters.GetColors(element).Main;

    public static string GetBackgroundColorFromElement(ElementalTypes element) => GetMainColorFromElement(element);

    public static string GetGradientColorFromElement(ElementalTypes element) => ElementConverters.GetColors(element).Gradient;
}
