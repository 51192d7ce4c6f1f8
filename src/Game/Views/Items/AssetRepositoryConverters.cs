using Drovane.Model;

namespace Drovane.Views;

/// <summary>Finds sprites by the ids of what they show. What has none gives null.</summary>
public static class AssetRepositoryConverters
{
    /// <summary>A currency by its name or number, a random shard, or the sprite of that name.</summary>
    [Converter]
    public static Sprite? GetIcon(string? name)
    {
        if (CurrencyTypes.TryParse(name, out var currency))
            return GetCurrency(currency);
        if (int.TryParse(name, out var number))
            return GetCurrency((CurrencyType)number);

        return Find(CharactersConverters.IsRandom(name) ? "Icon_Character_Random" : PetConverters.IsRandom(name) ? "Icon_Pet_Random"
            : name);
    }

    /// <summary>The drawing for pictures of 140 and more, if there is one.</summary>
    public static Sprite? FindLarge(string? name) => Find("Large_" + name);

    /// <summary>The large drawing, or else the usual one.</summary>
    [Converter] public static Sprite? GetLargeIcon(string? name) => FindLarge(name) ?? GetIcon(name);

    public static Sprite? GetCurrency(CurrencyType currencyType) => Find(CurrencyConverters.GetCurrency(currencyType));

    [Converter] public static Sprite? GetAvatar(string? spriteName) => Find(spriteName);

    /// <summary>What an item of the shop looks like on its card.</summary>
    [Converter]
    public static Sprite? GetShopIcon(string? id) => FindLarge(id?.Replace("Icon_", "", StringComparison.Ordinal)) ?? GetIcon(id);

    [Converter] public static Sprite? GetDailyGiftHeaderIcon(string id) => Find($"DailyGiftIllustration_Headers[{id}]");

    /// <summary>The badge of the tier of a hero, a pet, their shards, or a piece of equipment.</summary>
    [Converter]
    public static Sprite? GetTierIcon(string id) => GetTier(id) is { Length: > 0 } tier ? Find("IconTier" + tier) : null;

    internal static Sprite? Find(string? id) => string.IsNullOrEmpty(id) ? null : Assets.Get<Sprite>(id);

    private static string? GetTier(string id)
    {
        var data = S.GameData;
        return data.GetCharacterWithShardId(id)?.Tier ?? data.GetPetCharacterWithShardId(id)?.Tier ?? data.GetEquipment(id)?.Tier
            ?? data.GetCharacter(id)?.Tier ?? data.GetPetCharacter(id)?.Tier;
    }
}
