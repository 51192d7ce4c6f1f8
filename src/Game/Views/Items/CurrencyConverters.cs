using Drovane.Model;

namespace Drovane.Views;

public static class CurrencyConverters
{
    /// <summary>The sprite of a currency.</summary>
    [Converter]
    public static string GetCurrency(CurrencyType currencyType) => currencyType == CurrencyType.None ? "" : "Icon_" + currencyType;
}
