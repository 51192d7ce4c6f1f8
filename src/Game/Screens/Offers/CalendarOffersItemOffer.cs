using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

/// <summary>One of today's two offers.</summary>
public sealed class CalendarOffersItemOffer
{
    private readonly CalendarOffersData _row;
    private readonly int _offerIndex;

    public CalendarOffersItemOffer(CalendarOffersData row, int offerIndex)
    {
        (_row, _offerIndex) = (row, offerIndex);
        var (rewards, gems, product, value) = offerIndex == 1
            ? (row.Rewards1, row.RewardHardPrice1, row.RewardIap1, row.BetterValue1)
            : (row.Rewards2, row.RewardHardPrice2, row.RewardIap2, row.BetterValue2);
        Rewards = rewards.FindAll(static reward => reward != "");
        BetterValue = OfferHelpers.DescribeValue(value);
        Purchase = new("calendar_offers_view", $"calendar_offers_{row.Id}_offer_{offerIndex}",
            static () => OpenRewardsViewHelper.ShowRewardsAsync(currenciesStartTransform: Ui.Selected))
        {
            Goods = Rewards,
            Iap = product,
            PriceHard = gems,
            Command = new BuyCalendarOfferCommand(row, offerIndex),
            When = () => !HasBoughtAllStock,
        };
    }

    public List<string> Rewards { get; }

    public string Name => string.Join(", ",
        Rewards.Select(static reward => new UiSingleItemReward(reward).RewardItemViewModel?.Name).OfType<string>());

    public OfferPurchase Purchase { get; }

    public string? BetterValue { get; }

    public bool HasBoughtAllStock => Left < 1;

    public string AvailableText => Texts.Get("Popup.Shop.Item.NumberAvailable{Number}", Left);

    private int Left => S.PlayerModel.LiveOpsModel.CalendarOffersModel.GetOfferAmountLeft(_row, _offerIndex);
}
