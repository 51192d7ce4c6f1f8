namespace Drovane.Services;

/// <summary>A product with its price, as screens show it.</summary>
public sealed class StoreProduct(string id, decimal localizedPrice, string isoCurrencyCode, string localizedPriceWithSymbol)
{
    public string Id { get; set; } = id;

    public decimal LocalizedPrice { get; set; } = localizedPrice;

    public string IsoCurrencyCode { get; set; } = isoCurrencyCode;

    /// <summary>The price in words, for where no icon stands beside it.</summary>
    public string PriceAndCurrencySymbol { get; set; } = localizedPriceWithSymbol;

    public int Gems => (int)LocalizedPrice;
}
