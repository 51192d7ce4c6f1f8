using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;

namespace Drovane.Views;

/// <summary>How the items of the shop are called and described.</summary>
public static class ShopConverters
{
    private const string Name = "Popup.Shop.Name.";
    private const string Description = "Popup.Shop.Description.";
    private const string Part = "Popup.Shop.DescPart.";

    [Converter] public static string? GetShopName(string id) => Texts.Find(Name + id) ?? Texts.Find(Name + "OfferGeneric");

    [Converter] public static string? GetShopName(ShopItemData row) => Texts.Find(Name + row.TextId) ?? GetShopName(row.Id);

    [Converter]
    public static string? GetShopNameForMainMenu(ShopItemData row) => FindOwn("Popup.Shop.MainMenuName.", row) ?? GetShopName(row);

    /// <summary>An item without a description of its own lists what is in its box.</summary>
    [Converter]
    public static string GetShopDesc(ShopItemData row)
    {
        if (FindOwn(Description, row) is { } own)
            return own;

        var box = S.GameData.GetGachaBox(row.Box);
        if (box is [var first, ..] && box.TrueForAll(line => line.Item == RewardIds.Equipment && line.Rarity == first.Rarity))
            return Texts.Get($"{Part}Equipment.Rarity{first.Rarity}{{Amount}}", box.Count);

        return string.Join(" + ", box.Select(line => GetShopDescPart(line.Item, line.Rarity, line.MinAmount, line.MaxAmount)));
    }

    public static string GetShopDescPart(string item, int rarity, int minAmount, int maxAmount)
    {
        var amount = minAmount == maxAmount ? $"{minAmount}" : $"{minAmount}–{maxAmount}";
        return Texts.Find($"{Part}{item}{{Amount}}", amount) ?? Texts.Find($"{Part}{item}.Rarity{rarity}{{Amount}}", amount) ?? "";
    }

    public static string GetShopDescWithParam(string id, object parameter) => Texts.Get(Description + id, parameter);

    /// <summary>How many more a player opens before the good one that is sure to come. Null where none is.</summary>
    public static string? GetSurePrize(ShopItemModel item) => item.ShopItemData is not { PityCounter: >= 1 } row ? null
        : item.NumberToPity == 0 ? Texts.Find($"Popup.Shop.{row.Id}.PityNow")
        : Texts.Find($"Popup.Shop.{row.Id}.Pity{{Times}}", item.NumberToPity > 0 ? item.NumberToPity : row.PityCounter);

    private static string? FindOwn(string prefix, ShopItemData row) => Texts.Find(prefix + row.TextId) ?? Texts.Find(prefix + row.Id);
}
