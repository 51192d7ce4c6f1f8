/*
 * Records that the one-plus-one popup opened, grants a paid purchase, and grants the free half
 * that follows it. The commands share the player's OnePlusOneOfferModel: a purchase that counts
 * raises AmountPurchased and leaves HasFreeRewardToClaim set, and the claim clears that flag so
 * that CanBuy can be true again. A purchase from another row or round leaves both alone and hands
 * over the two halves at once.
 */
using Drovane.Data;
using Drovane.Model.Commands;

namespace Drovane.Model.LiveOps;

public sealed class OpenOnePlusOneOfferCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.OnePlusOneOfferModel.MarkOpened();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives what was paid for. The store has the money, so whatever has changed since, the player gets it.</summary>
public sealed class BuyOnePlusOneOfferCommand(string productId) : IModelCommand
{
    public string ProductId { get; } = productId;

    public ModelCommandErrorType Execute()
    {
        var (player, offer) = (S.PlayerModel, S.PlayerModel.LiveOpsModel.OnePlusOneOfferModel);
        if (FindRow(offer) is not { } row)
            return CommandHelpers.Refuse($"BuyOnePlusOneOfferCommand: no offer row sells product {ProductId}");

        // FindRow may move the offer to a new round, so this comparison has to come after it. A
        // late payment for another row or round must not use up purchases of the present one.
        var counts = row.Id == offer.Id && row.GetRoundStart() == offer.ResolvedStartDate;
        if (counts)
            offer.AmountPurchased++;
        var rewards = player.GachaModel.GetGachaRewards(row.PaidRewards, combineSameRewards: true) ?? new();
        // Only one free half can wait. If one waits already, or the purchase doesn't count, the
        // free half is added to the paid one here, since no later claim would bring it.
        if (counts && !offer.HasFreeRewardToClaim)
            offer.HasFreeRewardToClaim = true;
        else if (row.FreeRewards != "")
            rewards.AddRewards(player.GachaModel.GetGachaRewards(row.FreeRewards, combineSameRewards: true), combineSameRewards: true);

        player.GachaModel.LastGachaResult = rewards;
        player.AddRewards(rewards, canOverflowSoftLimit: true, OnePlusOneOfferModel.AnalyticsId, row.Id,
            $"purchase_{offer.AmountPurchased}");
        player.AddSpent(row.IapPrice);
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Takes the current row if it sells the product, even when sold out. Otherwise it searches the
    /// table, preferring the saved offer's row to the first match; null only when no row sells the
    /// product.
    /// </summary>
    private OnePlusOneOfferData? FindRow(OnePlusOneOfferModel offer)
    {
        if (offer.GetCurrentData() is { } current && current.Iap == ProductId)
        {
            if (offer.IsSoldOut())
                S.Log.Warning($"BuyOnePlusOneOfferCommand: {current.Id} already bought {offer.AmountPurchased} times, granting anyway");
            return current;
        }

        var sold = S.GameData.OnePlusOneOfferDatas.FindAll(row => row.Iap == ProductId);
        var row = sold.Find(row => row.Id == offer.Id) ?? sold.FirstOrDefault();
        if (row is not null)
            S.Log.Warning($"BuyOnePlusOneOfferCommand: product {ProductId} is not the live offer ({offer.Id}), "
                + $"granting row {row.Id} anyway");
        return row;
    }
}

/// <summary>Gives the free half. Then the offer can be bought again.</summary>
public sealed class ClaimOnePlusOneFreeRewardCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var (player, offer) = (S.PlayerModel, S.PlayerModel.LiveOpsModel.OnePlusOneOfferModel);
        // While the flag is set, the model still returns the bought row after its time is over. So
        // the row is read before the flag is cleared; afterwards the model could resolve to
        // another offer.
        if (!offer.HasFreeRewardToClaim || offer.GetCurrentData() is not { } row)
        {
            S.Log.Warning($"ClaimOnePlusOneFreeRewardCommand: nothing to claim for {offer.Id}");
            return ModelCommandErrorType.Error;
        }

        offer.HasFreeRewardToClaim = false;
        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(row.FreeRewards, combineSameRewards: true);
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true,
            OnePlusOneOfferModel.AnalyticsId, row.Id, $"free_{offer.AmountPurchased}");
        return ModelCommandErrorType.Ok;
    }
}
