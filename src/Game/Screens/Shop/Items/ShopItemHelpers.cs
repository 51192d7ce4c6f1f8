using System.Globalization;
using System.Text.RegularExpressions;
using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Services;

namespace Drovane.Screens.Shop;

/// <summary>The prices of the store as texts.</summary>
public static partial class ShopItemHelpers
{
    private const decimal OldPriceFactor = 4m;
    private const decimal Cents = 0.99m;

    private static readonly string[] CurrenciesWithCents = ["USD", "EUR", "GBP", "AUD", "CAD", "SGD", "NZD", "CNY"];

    public static StoreProduct? GetStoreProduct(ShopItemModel? item) =>
        item?.ShopItemData is { StoreProductId: not "" } row ? S.StoreService?.GetProduct(row.StoreProductId) : null;

    public static string GetFormattedPrice(ShopItemModel? item, StoreProduct? product) => item?.ShopItemData switch
    {
        null => "",
        var row when item.SalePriceTimerModel is { TimeLeft: < 1 } => $"${row.RecurrentSalePrice}",
        _ when product is not null && item.PriceCurrencyType == CurrencyType.Iap => product.PriceAndCurrencySymbol.Replace('\u00a0', ' '),
        var row => $"${row.Price}",
    };

    /// <summary>The price of before. Null for none.</summary>
    public static string? GetStrikePrice(ShopItemModel item)
    {
        if (item.ShopItemData is not { ShowStrikePrice: true } row)
            return null;
        if (item.PriceCurrencyType != CurrencyType.Iap && item.PriceCurrencyType != row.AlternateCurrencyType)
            return row.StrikedPrice == 0 ? null : row.StrikedPrice.ToString(CultureInfo.InvariantCulture);
        if (GetStoreProduct(item) is not { } product)
            return null;

        var price = GetFormattedPrice(item, product);
        return FeatureSwitch.IsEnabled("StrikePriceNewVersion") ? Raise(price, OldPriceFactor, "N2")
            : CurrenciesWithCents.Contains(product.IsoCurrencyCode) ? Raise(price, (decimal)row.BetterValue, "0.##")
            : null;
    }

    /// <summary>The text with its number multiplied, and ending in .99. Null when it holds no number.</summary>
    public static string? Raise(string price, decimal factor, string format)
    {
        if (Number().Match(price) is not { Success: true } number)
            return null;

        var value = factor * decimal.Parse(GroupMark().Replace(number.Value.Replace(',', '.'), ""), CultureInfo.InvariantCulture);
        return price.Replace(number.Value, Math.Max(value, Math.Floor(value) + Cents).ToString(format, CultureInfo.InvariantCulture));
    }

    [GeneratedRegex("[0-9]*[.,]?[0-9]*[.,]?[0-9]+")]
    private static partial Regex Number();

    [GeneratedRegex(@"\.(?=[^.]*\.)")]
    private static partial Regex GroupMark();
}
