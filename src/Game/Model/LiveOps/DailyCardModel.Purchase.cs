using Drovane.Data;

namespace Drovane.Model.LiveOps;

public sealed partial class DailyCardModel
{
    private static long ClaimEvery =>
        ModelTimeHelpers.GetDurationInMilliseconds(S.GameDataLoader.GameData.GetConfig("DailyCard.ClaimEvery", "1d"));

    private DailyCardData? Row => S.GameDataLoader.GameData.DailyCardDatas.Find(row => row.Id == Id);

    /// <summary>The card runs so long already that no more can be bought.</summary>
    public bool MaxPurchasedReached =>
        GetDaysLeft() >= S.GameDataLoader.GameData.GetConfig("DailyCard.MaxNumberDaysToBuyNewOne", 180)
        || S.GameDataLoader.GameData.GetShopItem(Id) is { MaxPurchases: >= 1 }
        && S.PlayerModel.ShopModel.ShopItemModels.Get(Id) is { NumberAvailableToPurchase: 0 };

    /// <summary>The day under way counts as a whole one.</summary>
    public int GetDaysLeft()
    {
        var left = EndTime - ModelTimeHelpers.GetTimeNow();
        return left <= 0 ? 0 : ClaimEvery == 0 ? 1 : (int)(left / ClaimEvery) + 1;
    }

    /// <summary>Adds the days of one purchase, and renews the boosts that come with the card.</summary>
    public void AddNewCard()
    {
        var player = S.PlayerModel;
        player.BoostsModel.RemoveAllFromOwner(Id);
        foreach (var box in Row?.Boosts.Where(box => box != "") ?? [])
            player.AddRewards(player.GachaModel.GetGachaRewards(box), canOverflowSoftLimit: true, "daily_card", Id);

        var now = ModelTimeHelpers.GetTimeNow();
        if (EndTime <= now)
            StartTime = EndTime = now;
        EndTime += (Row?.Days ?? 0) * ClaimEvery;
    }
}
