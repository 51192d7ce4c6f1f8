using System.Globalization;
using Drovane.Model.Progression;
using Drovane.Social;

namespace Drovane.Model.Versions;

// Older versions could record several purchases as one payment. Here they are taken apart again, by the prices there are.
public static partial class Migrations
{
    private const int MaxDecomposableCents = 200_000;
    private const int MaxChunksPerEntry = 100;
    private const int Impossible = int.MaxValue;

    internal static List<int> GetAllIapPricesInCents()
    {
        var gameData = S.GameData;
        var prices = gameData.ShopItems.Where(row => row.CurrencyType == CurrencyType.Iap).Select(row => row.Price)
            .Concat(gameData.SeasonalPass.SelectMany(row => new[] { row.Price, row.SuperPrice, row.SuperPriceDiscounted }))
            .Concat(gameData.CalendarOffersDatas.SelectMany(row => new[] { row.RewardIapPrice1, row.RewardIapPrice2 }))
            .Concat(gameData.GiftPathDatas.Select(row => row.IapPrice))
            .Concat(gameData.VaultDatas.Select(row => row.IapPrice))
            .Concat(gameData.PiggyBankDatas.Select(row => row.IapPrice))
            .Concat(gameData.MiniGameEventShopItems.Select(row => row.IapPrice))
            .Concat(gameData.LiveEventDetails.Where(row => row.Type == "RewardIap")
                .Select(row => decimal.TryParse(row.Detail, CultureInfo.InvariantCulture, out var price) ? price : 0))
            .Append(BuyGiftForGuildCommand.BuyPriceIap)
            .Concat(Enumerable.Range(1, 5).Select(PlayerProgressionRewardsModel.GetPrice))
            .Concat(Enumerable.Range(0, PlayerProgressionLevelRewardsModel.GetNumberOfLevelGroups())
                .SelectMany(group => Enumerable.Range(1, 3).Select(tier => PlayerProgressionLevelRewardsModel.GetPrice(group, tier))));
        return [.. prices.Where(price => price > 0 && IsWholeCents(price)).Select(price => (int)(price * 100)).Distinct()];
    }

    /// <summary>
    /// For every number of cents, the largest single price that can't be avoided when it is put together from prices.
    /// </summary>
    internal static int[] BuildMinMaxPaymentTable(int maxCents, List<int> pricesInCents)
    {
        var table = new int[maxCents + 1];
        Array.Fill(table, Impossible, 1, maxCents);
        for (var cents = 1; cents <= maxCents; cents++)
            foreach (var price in pricesInCents)
                if (price <= cents && table[cents - price] != Impossible)
                    table[cents] = Math.Min(table[cents], Math.Max(price, table[cents - price]));
        return table;
    }

    internal static IEnumerable<decimal> SplitMergedPayment(decimal value, decimal maxCatalogPrice, int[]? minMaxPaymentTable)
    {
        if (value <= 0 || !IsWholeCents(value))
            return [value];

        var largest = maxCatalogPrice;
        if (value * 100 < (minMaxPaymentTable?.Length ?? 0) && minMaxPaymentTable![(int)(value * 100)] is not Impossible and var cents)
            largest = cents / 100m;

        var parts = new List<decimal>();
        while (value > 0 && parts.Count < MaxChunksPerEntry - 1)
        {
            parts.Add(Math.Min(value, largest));
            value -= parts[^1];
        }

        if (value > 0)
            parts.Add(value);
        return parts;
    }

    private static void SplitMergedPayments()
    {
        var prices = GetAllIapPricesInCents();
        if (Player.SpentHistory.Count == 0 || prices.Count == 0)
            return;

        var maxCents = Player.SpentHistory.Values.Select(amount => amount * 100)
            .Where(cents => cents <= MaxDecomposableCents && cents == decimal.Truncate(cents)).DefaultIfEmpty().Max();
        var table = maxCents >= 1 ? BuildMinMaxPaymentTable((int)maxCents, prices) : null;
        var split = new Dictionary<long, decimal>();
        foreach (var (time, amount) in Player.SpentHistory)
        {
            var free = time;
            foreach (var part in SplitMergedPayment(amount, prices.Max() / 100m, table))
                while (!split.TryAdd(free, part))
                    free++;
        }

        Player.SpentHistory = split;
    }

    private static bool IsWholeCents(decimal price) => price * 100 == decimal.Truncate(price * 100);
}
