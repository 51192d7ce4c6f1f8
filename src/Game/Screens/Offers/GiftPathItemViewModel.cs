using Drovane.Data;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Offers;

/// <summary>A step of the gift path. One that was made locked stays so until the row has slid on and is made anew.</summary>
public sealed class GiftPathItemViewModel
{
    public GiftPathItemViewModel(GiftPathData row, int offerIndex, Func<Task> bought)
    {
        (GiftPathData, OfferIndex) = (row, offerIndex);
        Locked = offerIndex > Path.AmountPurchased + 1;
        Purchase = new("gift_path_view", $"gift_path_{row.Id}_offer_{offerIndex}", bought)
        {
            Title = Texts.Get("Popup.GiftPath.Step{Number}", offerIndex),
            Goods = [row.Reward],
            Iap = row.Iap,
            PriceHard = row.PriceHard,
            IsAd = row.IsAd,
            Command = new BuyGiftPathCommand(offerIndex - 1),
            When = () => IsCurrent,
        };
    }

    public GiftPathData GiftPathData { get; }

    /// <summary>From 1.</summary>
    public int OfferIndex { get; }

    public OfferPurchase Purchase { get; }

    public bool Locked { get; }

    public bool Collected => Path.AmountPurchased >= OfferIndex;

    public bool IsCurrent => !Locked && !Collected && Path.Id == GiftPathData.Id;

    public bool IsCurrentVideoOrFree => IsCurrent && (GiftPathData.IsAd || GiftPathData.IsFree);

    public string? BetterValue => OfferHelpers.DescribeValue(GiftPathData.BetterValue);

    private static GifPathModel Path => S.PlayerModel.LiveOpsModel.GifPathModel;
}
