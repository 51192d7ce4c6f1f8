using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>The player has seen the offers of the day.</summary>
public sealed class CalendarOffersOpenCommand(int day) : IModelCommand
{
    public int Day { get; } = day;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.CalendarOffersModel.LastDayOpen = Day;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Buys one of the two offers of a day.</summary>
public sealed class BuyCalendarOfferCommand : IModelCommand
{
    public BuyCalendarOfferCommand(CalendarOffersData? dayData, int index) => (DayData, Index) = (dayData, index);

    /// <summary>The store has been paid for this product: the last day up to now that has it counts.</summary>
    public BuyCalendarOfferCommand(string productId)
    {
        var (_, today) = CalendarOffersModel.GetFirstAndCurrentDay();

        // The calendar may have ended while it was open.
        var id = today?.Id ?? S.PlayerModel.LiveOpsModel.CalendarOffersModel.CurrentOfferId;
        DayData = S.GameData.CalendarOffersDatas.FindLast(row => row.Id == id && row.Day <= (today?.Day ?? int.MaxValue)
            && (row.RewardIap1 == productId || row.RewardIap2 == productId));
        Index = DayData?.RewardIap1 == productId ? 1 : 2;
    }

    public CalendarOffersData? DayData { get; }

    public int Index { get; }

    public string? Id => DayData?.Id;

    public string? StartDate => DayData?.StartDate;

    public int Day => DayData?.Day ?? 0;

    public ModelCommandErrorType Execute()
    {
        var (player, calendar) = (S.PlayerModel, S.PlayerModel.LiveOpsModel.CalendarOffersModel);
        if (DayData is null)
            return CommandHelpers.Refuse("BuyCalendarOfferCommand: DayData is null");
        if (S.GameData.CalendarOffersDatas.Find(day => day.Id == Id && day.Day == Day) is not { } row)
            return Refuse("data not found");
        if (calendar.HasPurchasedAllOffers(row.Id, Day, Index))
            return Refuse("all purchased");

        var (boxes, product, hardPrice, money) = Index == 1
            ? (row.Rewards1, row.RewardIap1, row.RewardHardPrice1, row.RewardIapPrice1)
            : (row.Rewards2, row.RewardIap2, row.RewardHardPrice2, row.RewardIapPrice2);
        if (product == "" && !Cashier.CanAfford(CurrencyType.Hard, hardPrice, currencyExchangeAllowed: false))
            return Refuse("cannot afford");

        calendar.BuyOffer(Day, Index);
        if (boxes.Count == 0)
            return Refuse("no rewards");

        var rewards = new RewardListModel();
        foreach (var box in boxes.Where(box => box != ""))
            rewards.AddRewards(player.GachaModel.GetGachaRewards(box), combineSameRewards: true);
        player.GachaModel.LastGachaResult = rewards;
        player.AddRewards(rewards, canOverflowSoftLimit: true, "calendar_offers", Id, CalendarOffersModel.GetOfferId(Day, Index));
        if (product == "")
            Cashier.Pay(CurrencyType.Hard, hardPrice, currencyExchangeAllowed: false);
        else
            player.AddSpent(money);
        return ModelCommandErrorType.Ok;
    }

    private ModelCommandErrorType Refuse(string why) => CommandHelpers.Refuse($"BuyCalendarOfferCommand: {why} {Id}, {Day}, {Index}");
}
