namespace Drovane.Model.Currencies;

/// <summary>
/// What amounts are worth in gems. A table lists amounts and their prices in turn, amounts rising; between two of them
/// the price is in between, and beyond the last it goes on at the last rate.
/// </summary>
public static class CurrencyConverter
{
    private const int NoPrice = -1;

    /// <summary>-1 when the table has no price for the amount.</summary>
    public static int ConvertToHardCurrency(int amount, int[]? conversionTable)
    {
        if (conversionTable is not [.., var lastAmount, var lastPrice] || conversionTable.Length % 2 != 0)
            return NoPrice;
        if (amount >= lastAmount)
            return (int)((float)lastPrice / lastAmount * amount);

        for (var next = 2; next < conversionTable.Length; next += 2)
            if (conversionTable[next] > amount)
                return UtilsMath.Interpolate(amount,
                    conversionTable[next - 2], conversionTable[next], conversionTable[next - 1], conversionTable[next + 1]);
        return NoPrice;
    }

    public static string GetCurrencyName(CurrencyType currencyType)
    {
        if (Progression.MagicItemHelpers.GetRarity(currencyType) >= 0)
            return Progression.MagicItemHelpers.GetName(currencyType);

        return S.GameData.Keepsakes.Find(row => row.CurrencyType == currencyType) is { } keepsake
            ? S.Localization.GetText("Keepsakes.Fragment{Name}", S.Localization.GetText("Core.Keepsakes.Name." + keepsake.Id))
            : S.Localization.GetText($"Generic.Currency.{currencyType}");
    }
}
