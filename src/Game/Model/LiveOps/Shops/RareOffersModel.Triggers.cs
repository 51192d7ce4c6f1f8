using Drovane.Model.Features;

namespace Drovane.Model.LiveOps;

// Every few days each kind of offer has a chance to appear.
public sealed partial class RareOffersModel : ICalendarPart
{
    public void Refresh()
    {
        UpdateRareOffers();
        InitRareOffersShopItemsBehavior();
    }

    public void UpdateRareOffers()
    {
        foreach (var offer in Models.Values)
            offer.ResetIfNeeded();

        var ids = S.GameData.GetConfigArray<string>("RareOffers", "").Where(id => id != "").ToHashSet();
        foreach (var gone in RareOfferTime.Keys.Where(id => !ids.Contains(id)).ToList())
            RareOfferTime.Remove(gone);
        foreach (var id in ids)
            RareOfferTime.TryAdd(id, PlayerModel.DeviceTime);
        TryTriggerRareOffers();
    }

    /// <summary>What an offer holds isn't saved with the shop.</summary>
    public void InitRareOffersShopItemsBehavior()
    {
        foreach (var offer in Models.Values)
            offer.InitShopItemBehavior();
    }

    private void TryTriggerRareOffers()
    {
        if (S.StoreService is not { ServiceReady: true } || !FeatureSwitch.IsUnlocked("RareOffers"))
            return;

        var (gameData, now) = (S.GameData, PlayerModel.DeviceTime);
        foreach (var (id, time) in RareOfferTime.ToList())
        {
            if (now - time < gameData.GetConfig($"RareOffers.{id}.Days", 7) * ModelTimeHelpers.DayInMilliseconds)
                continue;

            RareOfferTime[id] = now;
            if (S.PlayerModel.Random.Next(0, 100) < gameData.GetConfig($"RareOffers.{id}.Chance", 0) && CreateRareOffer(id) is { } offer)
            {
                Models[id] = offer;
                offer.TryTriggerOffer();
            }
        }
    }

    private static RareOfferFuseModel? CreateRareOffer(string id) => id == RareOfferFuseModel.FuseId ? new RareOfferFuseModel() : null;
}

public partial interface IRareOfferModel
{
    /// <summary>Null while nothing is on offer.</summary>
    ShopItemModel? CurrentShopItemModel { get; }

    /// <summary>Looks for something that fits the player now, and puts it on offer.</summary>
    bool TryTriggerOffer();

    void InitShopItemBehavior();

    /// <summary>Forgets an offer that is over.</summary>
    void ResetIfNeeded();
}
