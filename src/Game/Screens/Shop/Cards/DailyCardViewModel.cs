using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Shop;

public enum CardState
{
    None, DailyFreebieClaimable, DailyFreebieNotClaimable,
    MonthlyNotActive, MonthlyActiveAndUnclaimedToday, MonthlyActiveAndUnclaimedMoreThanADay, MonthlyActiveAndClaimedToday,
    MonthlyActiveAndMaxDurationReached, MonthlyExpired,
    InfiniteNotBought, InfiniteBoughtUnClaimedToday, InfiniteBoughtUnclaimedMoreThanADay, InfiniteBoughtClaimedToday,
    LegacyClaimable, LegacyNotClaimable,
}

/// <summary>What a card that pays every day brings, and how far it has run.</summary>
public sealed class DailyCardViewModel
{
    private const string Prefix = "Popup.Shop.DailyCard.";
    private const string Arguments = "Desc{Instantly}{Daily}{Days}";
    private const int DaysCountedOfForever = 30;

    private readonly ShopItemModel _item;

    public DailyCardViewModel(ShopItemModel shopItem, DailyCardData row)
    {
        _item = shopItem;
        DailyCardData = row;
        InstantRewards = Preview(shopItem.ShopItemData?.Box);
        DailyRewards = Preview(row.DailyReward);
        Description = Describe();
        BoostRewardsString = BoostsConverter.GetBoostNameListWithSameMultiplier(row.Boosts) is { Length: > 0 } boosts
            ? boosts
            : Texts.Find($"{Prefix}{row.Id}.Description") ?? "";
    }

    public DailyCardData DailyCardData { get; }

    /// <summary>Null while the player has none.</summary>
    public DailyCardModel? DailyCardModel => _item.DailyCardModel;

    public List<RewardItemViewModel> InstantRewards { get; }

    public List<RewardItemViewModel> DailyRewards { get; }

    public int InstantlyGetRewardAmount => InstantRewards.FirstOrDefault()?.RewardItemModel.Amount ?? 0;

    public int DailyRewardAmount => DailyRewards.FirstOrDefault()?.RewardItemModel.Amount ?? 0;

    public int TotalRewardAmount => DailyCardData.IsDailyFreebie ? 0
        : InstantlyGetRewardAmount + DailyRewardAmount * (DailyCardData.IsInfinite ? DaysCountedOfForever : DailyCardData.Days);

    public Sprite? BgSprite => AssetRepositoryConverters.GetIcon("Shop_Card_" + DailyCardData.Id);

    public string Description { get; }

    public string BoostRewardsString { get; }

    public string? FarmerCardInfoText => DailyCardData.CanSkipDungeons ? Texts.Get(Prefix + "FarmerCardInfo") : null;

    public bool Purchased => DailyCardModel is { } card && (card.GetDaysLeft() >= 1 || card.CanClaim);

    public bool ShowClaimButton => DailyCardModel is { CanClaim: true };

    public bool ShowMaxReached => DailyCardModel is { MaxPurchasedReached: true, CanClaim: false };

    public bool ShowBuyButton => DailyCardModel is null or { MaxPurchasedReached: false, CanClaim: false };

    /// <summary>0 unless the card runs and has paid for today.</summary>
    public long TimeToClaimNext => Purchased && !ShowClaimButton && DailyRewards.Count > 0 ? DailyCardModel!.GetTimeToNextClaim() : 0;

    public string DaysLeftString => DailyCardModel?.GetDaysLeft() is > 0 and var days ? Texts.Get(Prefix + "DaysLeft{days}", days) : "";

    public CardState CurrentCardState => DailyCardData switch
    {
        { IsDailyFreebie: true } => ShowClaimButton ? CardState.DailyFreebieClaimable : CardState.DailyFreebieNotClaimable,
        { IsInfinite: true } => GetInfiniteState(),
        { IsLegacy: true } => ShowClaimButton ? CardState.LegacyClaimable : CardState.LegacyNotClaimable,
        _ => GetNormalMonthlyCardState(),
    };

    public string StatusText => CurrentCardState switch
    {
        CardState.MonthlyNotActive => Texts.Get(Prefix + "BenefitsForDay", DailyCardData.Days),
        CardState.MonthlyActiveAndUnclaimedToday or CardState.LegacyNotClaimable => DaysLeftString,
        CardState.MonthlyActiveAndUnclaimedMoreThanADay or CardState.LegacyClaimable => $"{DaysLeftString}\n{UnclaimedText}",
        CardState.MonthlyActiveAndClaimedToday =>
            DaysLeftString + (ShowMaxReached ? "" : "\n" + Texts.Get("Popup.Shop.DailyCards.Renewable")),
        CardState.MonthlyExpired or CardState.InfiniteBoughtUnclaimedMoreThanADay => UnclaimedText,
        CardState.InfiniteNotBought => Texts.Get(Prefix + "BuyOnceKeepForever"),
        _ => "",
    };

    private string UnclaimedText =>
        Texts.Get(Prefix + "UnclaimedForDays", GetIntervalsSkipped(), GetIntervalsSkipped() * DailyRewardAmount);

    private static List<RewardItemViewModel> Preview(string? box) =>
        S.PlayerModel.GachaModel.GetGachaRewards(box, GenerationType.Visualization).CreateSummaryViewModels();

    private CardState GetInfiniteState() => DailyCardModel switch
    {
        null or { MaxPurchasedReached: false } => CardState.InfiniteNotBought,
        { CanClaim: false } => CardState.InfiniteBoughtClaimedToday,
        _ => GetIntervalsSkipped() > 1 ? CardState.InfiniteBoughtUnclaimedMoreThanADay : CardState.InfiniteBoughtUnClaimedToday,
    };

    private CardState GetNormalMonthlyCardState() => DailyCardModel switch
    {
        null => CardState.MonthlyNotActive,
        // It has paid everything, and is taken away as soon as the shop is looked through.
        _ when !Purchased => CardState.MonthlyNotActive,
        var card when card.GetTimeToEnd() <= 0 => CardState.MonthlyExpired,
        { CanClaim: false } => CardState.MonthlyActiveAndClaimedToday,
        _ => GetIntervalsSkipped() > 1 ? CardState.MonthlyActiveAndUnclaimedMoreThanADay : CardState.MonthlyActiveAndUnclaimedToday,
    };

    private int GetIntervalsSkipped()
    {
        if (DailyCardModel is not { } card)
            return 0;

        var skipped = ModelTimeToCollectIntervalsHelpers.GetNumberIntervalsSkippedWithDailyRefresh(card.StartTime, card.LastCollectedTime,
            card.EndTime, S.GameData.GetConfig("DailyCards.RefreshTime", "9:00"), collectFirstRewardImmediately: false);
        return DailyCardData.IsInfinite ? Math.Min(skipped, S.GameData.GetConfig("DailyCards.MaximumClaimableDays", 30)) : skipped;
    }

    private string Describe()
    {
        var (instant, days) = (InstantlyGetRewardAmount, DailyCardData.Days);
        if (DailyCardData.IsDailyFreebie)
            return Texts.Get("Popup.Shop.DailyFreebie.Desc{Amount}", instant);
        if (DailyCardData.IsInfinite)
            return Texts.Get("Popup.Shop.InfiniteDailyCard." + Arguments, instant, DailyRewardAmount, days);

        var reward = (DailyRewards.FirstOrDefault() ?? InstantRewards.FirstOrDefault())?.RewardItemModel.Id;
        var text = Texts.Find($"{Prefix}{reward}.{Arguments}", instant, days * DailyRewardAmount, days)
            ?? Texts.Get(Prefix + Arguments, instant, days * DailyRewardAmount, days);
        var isRenewable = _item.ShopItemData?.MaxPurchases == 0 || _item.NumberTimesBought + _item.NumberAvailableToPurchase > 1;
        return isRenewable ? $"{text}\n{Texts.Get(Prefix + "BuyManyTimes")}" : text;
    }
}
