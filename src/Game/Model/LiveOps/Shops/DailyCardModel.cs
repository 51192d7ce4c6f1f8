using System.Globalization;
using Drovane.Data;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A card that pays a reward every day for as long as it runs.</summary>
public sealed class DailyCardModel : SimpleInventoryItem
{
    [JsonProperty("CFI"), AlwaysWrite] public bool CollectFirstRewardImmediately { get; set; } = true;

    [JsonProperty("S")] public long StartTime { get; set; }

    /// <summary>0 for a card never bought.</summary>
    [JsonProperty("E")] public long EndTime { get; set; }

    /// <summary>Days left to collect on cards saved before they had an end.</summary>
    [JsonProperty("NL")] public int NumberLeftToCollect { get; set; }

    [JsonProperty("C")] public long LastCollectedTime { get; set; }

    // A card pays once a day. What was not collected is paid together.

    private static long ClaimEvery => S.GameData.GetConfigDurationMilliseconds("DailyCard.ClaimEvery", "1d");

    private static string RefreshHourInUtc => S.GameData.GetConfig("DailyCards.RefreshTime", "9:00");

    [JsonIgnore] public DailyCardData? DailyCardData => GetDailyCardData(Id);

    /// <summary>The card runs so long already that no more can be bought.</summary>
    [JsonIgnore]
    public bool MaxPurchasedReached =>
        GetDaysLeft() >= S.GameData.GetConfig("DailyCard.MaxNumberDaysToBuyNewOne", 180)
        || (S.GameData.GetShopItem(Id) is { MaxPurchases: >= 1 }
        && S.PlayerModel.ShopModel.ShopItemModels.Get(Id) is { NumberAvailableToPurchase: 0 });

    [JsonIgnore]
    public bool CanClaim => GetTimeToNextClaim() <= 0 && !string.IsNullOrWhiteSpace(DailyCardData?.DailyReward) && GetPeriodsDue() > 0;

    public static DailyCardData? GetDailyCardData(string? id) => S.GameData.DailyCardDatas.Find(row => row.Id == id);

    /// <summary>The day under way counts as a whole one.</summary>
    public int GetDaysLeft()
    {
        var left = GetTimeToEnd();
        return left <= 0 ? 0 : ClaimEvery == 0 ? 1 : (int)(left / ClaimEvery) + 1;
    }

    public long GetTimeToEnd() => ModelTimeHelpers.TimeLeftUntill(EndTime);

    public long GetTimeToNextClaim() => ModelTimeToCollectIntervalsHelpers.GetTimeToCollectNextWithDailyRefresh(
        StartTime, LastCollectedTime, RefreshHourInUtc, CollectFirstRewardImmediately);

    /// <summary>All that is due now, as a reward text. Null for nothing.</summary>
    public string? GetDailyReward()
    {
        if (DailyCardData is not { } row || string.IsNullOrWhiteSpace(row.DailyReward))
            return null;
        if (row.IsDailyFreebie)
            return row.DailyReward;

        var due = (long)GetPeriodsDue();
        if (row.IsInfinite)
            due = Math.Min(due, S.GameData.GetConfig("DailyCards.MaximumClaimableDays", 30));
        due = Math.Min(due, ClaimEvery == 0 ? 0 : (EndTime - StartTime) / ClaimEvery);
        if (due <= 0)
            return null;

        var reward = new RewardItemModel(row.DailyReward);
        return string.Create(CultureInfo.InvariantCulture, $"{reward.Id}:{Math.Min(due * reward.Amount, int.MaxValue)}");
    }

    /// <summary>Adds the days of one purchase, and renews the boosts that come with the card.</summary>
    public void AddNewCard()
    {
        S.PlayerModel.BoostsModel.RemoveAllFromOwner(Id);
        GiveBoosts();

        var now = ModelTimeHelpers.GetTimeNow();
        if (EndTime <= now)
            (StartTime, EndTime, LastCollectedTime) = (now, now, 0);
        EndTime += (DailyCardData?.Days ?? 0) * ClaimEvery;
    }

    public void Expired()
    {
        if (DailyCardData is not null)
            S.PlayerModel.BoostsModel.RemoveAllFromOwner(Id);
    }

    /// <summary>On a clock that was ahead the card was over, and its boosts had left.</summary>
    internal void GoOn()
    {
        if (!S.PlayerModel.BoostsModel.Items.Exists(boost => boost.Owner == Id))
            GiveBoosts();
    }

    /// <summary>After a clock that was ahead the whole card moves back, so it has as many days left to pay as before.</summary>
    internal void PullBack(long now)
    {
        var latest = Math.Max(StartTime, LastCollectedTime);
        if (latest <= now + FutureMoments.ClaimPatience)
            return;

        var ahead = latest - now;
        StartTime -= ahead;
        EndTime -= ahead;
        if (LastCollectedTime != 0)
            LastCollectedTime -= ahead;
    }

    internal void SetCollected()
    {
        CollectFirstRewardImmediately = false;
        LastCollectedTime = ModelTimeHelpers.GetTimeNow();
    }

    private void GiveBoosts()
    {
        var player = S.PlayerModel;
        foreach (var box in DailyCardData?.Boosts.Where(box => box != "") ?? [])
            player.AddRewards(player.GachaModel.GetGachaRewards(box), canOverflowSoftLimit: true, "daily_card", Id);
    }

    private int GetPeriodsDue() => ModelTimeToCollectIntervalsHelpers.GetNumberIntervalsSkippedWithDailyRefresh(
        StartTime, LastCollectedTime, EndTime, RefreshHourInUtc, CollectFirstRewardImmediately);
}
