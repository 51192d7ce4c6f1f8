/*
 * Settles prices against the player's currency inventory. Pay asks CanAfford before it touches
 * anything, then takes the currency, counts the spending for events and tasks, covers a shortfall
 * in gems and reports to analytics. CanAfford, Pay and GetHardCurrencyNeededToBuy all measure the
 * shortfall with GetPayable and price it from the same configured tables, so the gems shown,
 * checked and taken agree. Change that rule in GetPayable and not in one caller.
 */
using Drovane.Model.Features;
using Drovane.Model.MiniGames;
using Drovane.Services;

namespace Drovane.Model.Currencies;

/// <summary>Says whether the player can pay a price, and takes it. What is missing of a currency may be paid in gems.</summary>
public static class Cashier
{
    private const string HardCurrencySpent = "use_hc";

    public static bool CanAfford(CurrencyType currencyType, int price, bool currencyExchangeAllowed)
    {
        // These kinds aren't paid from the inventory, and a price of 0 needs no entry there.
        if (currencyType is CurrencyType.None or CurrencyType.Ad or CurrencyType.Iap || price == 0)
            return true;
        if (Maybe.PlayerModel?.CurrencyInventory.Get(currencyType) is not { } currency)
            return false;

        // With 70 owned and a price of 100, 30 are missing, and only those 30 are turned into
        // gems.
        var missing = price - GetPayable(currency, price);
        if (missing <= 0)
            return true;
        // Gems can't stand in for missing gems, so this also ends the exchange after one step.
        if (!currencyExchangeAllowed || currencyType == CurrencyType.Hard)
            return false;

        var gems = ConvertToHardCurrency(currencyType, missing);
        // A table without a price gives -1. Without the check, a price of -1 would leave nothing
        // missing and pass as affordable.
        return gems >= 0 && CanAfford(CurrencyType.Hard, gems, currencyExchangeAllowed: false);
    }

    /// <summary>Takes the price, or nothing at all. Ads and store purchases are paid elsewhere. The actions name the purchase.</summary>
    public static bool Pay(CurrencyType currencyType, int price, bool currencyExchangeAllowed,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (currencyType is CurrencyType.Ad or CurrencyType.Iap)
            return true;
        if (!CanAfford(currencyType, price, currencyExchangeAllowed))
            return false;
        // Without an entry there is nothing to take. A free purchase still succeeds, but is
        // neither counted nor reported.
        if (S.PlayerModel.CurrencyInventory.Get(currencyType) is not { } currency)
            return price == 0;

        // Must be measured before Remove lowers the amount, or the shortfall would come out too
        // large.
        var missing = price - GetPayable(currency, price);
        currency.Remove(price);
        CountSpending(currencyType, price);
        // Reached only when exchange was allowed and CanAfford found enough gems for it.
        if (missing > 0)
            PayInGems(currencyType, missing);
        S.Analytics.Use().Currency(currencyType, price, action, actionDetail, actionDetail2).Send();
        // Gems paid as the price are reported here, gems paid for a shortfall in PayInGems. Both
        // never happen in one purchase, since a price in gems can't have a shortfall.
        if (currencyType == CurrencyType.Hard)
            ReportGems(price);
        return true;
    }

    /// <summary>
    /// An ad is free whatever its price says; a store purchase isn't, even at 0.
    /// </summary>
    public static bool IsFree(CurrencyType currencyType, int price) =>
        currencyType == CurrencyType.Ad || (price == 0 && currencyType != CurrencyType.Iap);

    /// <summary>The alternative if the player can pay it, else the first price.</summary>
    public static (CurrencyType CurrencyType, int Price) ChoosePrice(
        CurrencyType currencyType, int price, CurrencyType alternativeCurrencyType, int alternativePrice) =>
        CanAfford(alternativeCurrencyType, alternativePrice, currencyExchangeAllowed: false)
            ? (alternativeCurrencyType, alternativePrice)
            : (currencyType, price);

    /// <summary>Gems for what the player lacks of the price; -1 when it can't be bought.</summary>
    public static int GetHardCurrencyNeededToBuy(CurrencyType currencyType, int price)
    {
        if (currencyType == CurrencyType.Hard || S.PlayerModel.CurrencyInventory.Get(currencyType) is not { } currency)
            return 0;

        var missing = price - GetPayable(currency, price);
        return missing <= 0 ? 0 : ConvertToHardCurrency(currencyType, missing);
    }

    /// <summary>The price of not waiting. Only whole minutes count.</summary>
    public static int GetHardCurrencyForTime(long timeMilli) => CurrencyConverter.ConvertToHardCurrency(
        (int)Math.Min(timeMilli / 60_000, int.MaxValue), GetTable("Time"));

    // While a currency refills endlessly, it pays every price.
    private static int GetPayable(CurrencyModel currency, int price) =>
        currency.RechargingTimerModel?.IsInfinite() == true ? price : Math.Min(currency.Amount, price);

    private static void PayInGems(CurrencyType currencyType, int missing)
    {
        var gems = ConvertToHardCurrency(currencyType, missing);
        S.PlayerModel.CurrencyInventory.Get(CurrencyType.Hard)?.Remove(gems);
        CountSpending(CurrencyType.Hard, gems);
        S.Analytics.Use().Currency(CurrencyType.Hard, gems, "convert", null, null).Send();
        // Pay reports the full price as used, so the part bought with gems is entered as gained.
        // For a price of 100 with 30 missing, that is 30 gained against 100 used.
        S.Analytics.Gain().Currency(currencyType, missing, "convert", null, null).Send();
        ReportGems(gems);
    }

    private static void CountSpending(CurrencyType currencyType, int price)
    {
        var player = S.PlayerModel;
        // Energy also feeds the board game and a blackboard counter. The full price counts,
        // including a part that was covered by gems.
        if (currencyType == CurrencyType.Energy)
        {
            if (FeatureSwitch.IsUnlocked("LiveEvents"))
                player.BoardGameModel?.AddCurrencySpendToAllItems(price);
            player.BlackboardModel.IncreaseCounter("BpSpendEnergy", price);
        }

        var task = currencyType switch
        {
            CurrencyType.Energy => MiniGameEventTaskTypes.SpendEnergy,
            CurrencyType.Hard => MiniGameEventTaskTypes.SpendGems,
            _ => MiniGameEventTaskTypes.None,
        };
        player.LiveOpsModel.AddTaskProgress(task, price);
    }

    private static void ReportGems(int amount)
    {
        // The setting silences only this event; the attribution event below is sent either way.
        if (S.GameData.GetConfig("Analytics.IsFacebookEnabled", true))
            S.AnalyticsManager?.Send(
                HardCurrencySpent, new Dictionary<string, object?> { ["amount"] = amount }, AnalyticsProviderTypes.Facebook);
        S.AttributionManager?.InitEvent().AddEventParameter("amount", $"{amount}").SendEvent(HardCurrencySpent);
    }

    /// <summary>
    /// The enum name is part of the setting's key, as in Currency.Converter.Energy, so renaming a
    /// currency loses its table.
    /// </summary>
    private static int ConvertToHardCurrency(CurrencyType currencyType, int amount) =>
        CurrencyConverter.ConvertToHardCurrency(amount, GetTable(currencyType.ToString()));

    private static int[] GetTable(string name) => S.GameData.GetConfigArray<int>($"Currency.Converter.{name}", "");
}
