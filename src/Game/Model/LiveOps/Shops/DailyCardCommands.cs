/*
 * Pays out daily cards, one at a time or several together. Both commands check first and refuse
 * without changing a card, then read the reward, mark the card as collected, grant and let the
 * shop update its cards.
 */
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>Collects what a card has to pay.</summary>
public sealed class ClaimDailyCardCommand(string shopItemId) : IModelCommand
{
    public string ShopItemId { get; } = shopItemId;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.ShopModel.DailyCardModels.Get(ShopItemId) is not { } card)
            return CommandHelpers.Refuse("ClaimDailyCardCommand: no daily card found.");
        if (!card.CanClaim)
            return CommandHelpers.Refuse("ClaimDailyCardCommand: cannot claim anymore.");

        // Must be read before SetCollected, which moves the time that the due days are counted
        // from. Three days due at 50 each come as one reward of 150.
        var reward = card.GetDailyReward();
        card.SetCollected();
        CommandHelpers.GrantAndShow(player.GachaModel.GetGachaRewards(reward), canOverflowSoftLimit: true, "daily_card_claim", ShopItemId);
        player.ShopModel.UpdateDailyCards();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Collects from several cards at once: from all of them, or from none.</summary>
public sealed class ClaimDailyCardsCommand(List<ShopItemModel> items) : IModelCommand
{
    public List<ShopItemModel> Items { get; } = items;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        // Two items can share a card, which would otherwise be paid twice. OfType drops the nulls,
        // so the check below has to look at Items.
        var cards = Items.Select(item => item.DailyCardModel).Distinct().OfType<DailyCardModel>().ToList();
        if (Items.Exists(item => item.DailyCardModel is null))
            return CommandHelpers.Refuse("ClaimDailyCardsCommand: shopItemModel or DailyCardModel is null");
        if (cards.Exists(card => !card.CanClaim))
            return CommandHelpers.Refuse("ClaimDailyCardsCommand: cannot claim anymore - no days left");
        // CanClaim doesn't cover this: GetDailyReward also limits the days to the full periods
        // between StartTime and EndTime, and gives null when none is left.
        if (cards.Exists(card => string.IsNullOrEmpty(card.GetDailyReward())))
            return CommandHelpers.Refuse("ClaimDailyCardsCommand: no daily reward available");

        var rewards = new RewardListModel();
        foreach (var card in cards)
        {
            // No card is marked before all have passed the checks above, which keeps it all or
            // none.
            rewards.AddRewards(player.GachaModel.GetGachaRewards(card.GetDailyReward()), combineSameRewards: true);
            card.SetCollected();
        }

        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "daily_cards_claim", "claim_all");
        player.ShopModel.UpdateDailyCards();
        return ModelCommandErrorType.Ok;
    }
}
