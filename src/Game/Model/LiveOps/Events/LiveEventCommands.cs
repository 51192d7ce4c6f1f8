/*
 * Changes the player's live events through commands: which are active, their attempts, difficulty,
 * target reward, paid tiers and collected milestones. A command holds its arguments in read-only
 * properties, and Execute looks the event up by id when it runs, ending with an error code if the
 * player has no such event. Recharging and collecting go through their checks before they change
 * the event, so a refusal leaves its attempts and milestones as they were. The tier that a
 * purchase adds to the event's details is the kind that collecting a milestone asks for.
 */
using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Run;

namespace Drovane.Model.LiveOps;

/// <summary>Opens and closes events.</summary>
/// <param name="resetPlayedEventId">The run of an event is over, so events may change again.</param>
public sealed class UpdateActiveLiveEventCommand(bool resetPlayedEventId) : IModelCommand
{
    public bool ResetPlayedEventId { get; } = resetPlayedEventId;

    public ModelCommandErrorType Execute()
    {
        var events = S.PlayerModel.LiveEventsModel;
        // Cleared before the update below, so that the update already runs without a played event.
        if (ResetPlayedEventId)
            events.PlayedEventId = null;
        events.UpdateActiveEvents();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Takes one attempt.</summary>
public sealed class DecreaseLiveEventAttemptCommand(string? liveEventId) : IModelCommand
{
    public string? LiveEventId { get; } = liveEventId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(LiveEventId) is not { } liveEvent)
            return CommandHelpers.Refuse($"DecreaseLiveEventAttemptCommand: Live event Model with Id '{LiveEventId}' not found.");

        // An event without an attempts model has nothing to take from, and the answer is still Ok.
        liveEvent.AttemptsLeftCurrencyModel?.Remove(1);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Brings all attempts back.</summary>
/// <param name="eventId">The event.</param>
/// <param name="forceHardCurrency">Pays gems even if something cheaper would do.</param>
public sealed class LiveEventRechargeCommand(string eventId, bool forceHardCurrency) : IModelCommand
{
    public string EventId { get; } = eventId;

    public bool ForceHardCurrency { get; } = forceHardCurrency;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(EventId) is not { } liveEvent)
            return CommandHelpers.Refuse($"LiveEventRechargeCommand: event with Id '{EventId}' not found.");
        // This and the next checks stand before the payment, so a recharge that is refused here
        // costs nothing.
        if (liveEvent.RechargesLeft < 1)
            return CommandHelpers.Refuse(
                $"LiveEventRechargeCommand: event with Id '{EventId}': not enough recharges Left {liveEvent.RechargesLeft}");
        if (liveEvent.LiveEventData is not { } row)
            return CommandHelpers.Refuse($"LiveEventRechargeCommand: eventDate with EventId '{EventId}' not found.");
        // They may have come back by themselves while the player was asked, or the event may have ended.
        if (liveEvent.HasEnded() || liveEvent.AttemptsLeftNumber >= LiveEventModel.GetMaxTries(row))
            return ModelCommandErrorType.Error;

        // Currency and price are picked as a pair, so that a gem price is not charged in the
        // event's own recharge currency or the other way round.
        var (currency, price) = ForceHardCurrency
            ? (CurrencyType.Hard, liveEvent.HardRechargePrice)
            : (liveEvent.RechargeCurrencyType, liveEvent.RechargePrice);
        // The last step that can refuse. Attempts and the recharge count change only once the
        // payment has gone through.
        if (!Cashier.Pay(currency, price, currencyExchangeAllowed: true, "live_event_recharge", EventId))
            return CommandHelpers.Refuse($"LiveEventRechargeCommand: cannot afford, EventId '{EventId}'.",
                ModelCommandErrorType.NotEnoughCurrency);

        // Sets the maximum instead of adding it: with 1 attempt left of 3, the player ends with 3,
        // not 4.
        liveEvent.AttemptsLeftCurrencyModel?.Set(LiveEventModel.GetMaxTries(row));
        liveEvent.RechargesLeft--;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>
/// Stores the chosen difficulty on the event, replacing the earlier choice, and answers a bare
/// Error without a message when the player has no such event.
/// </summary>
public sealed class LiveEventSelectDifficultyCommand(string eventId, int difficulty) : IModelCommand
{
    public string EventId { get; } = eventId;

    public int Difficulty { get; } = difficulty;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(EventId) is not { } liveEvent)
            return ModelCommandErrorType.Error;

        liveEvent.Difficulty = Difficulty;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Opens the paid line of milestones. The store has been paid.</summary>
public sealed class BuyLiveEventRewardTierCommand(string productId, string eventId) : IModelCommand
{
    public string ProductId { get; } = productId;

    public string EventId { get; } = eventId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(EventId) is not { } liveEvent)
            return CommandHelpers.Refuse($"LiveEventModel: Event Id not found. ProductId = {ProductId}, EventId = {EventId}");
        if (liveEvent.LiveEventModelDetails is not { } details)
            return CommandHelpers.Refuse($"LiveEventModel: LiveEventModelDetails not found. ProductId = {ProductId}, EventId = {EventId}");

        // Tier 0 is left out, as only the tiers above it are sold: with a count of 3, the loop
        // tries tiers 1 and 2.
        for (var tier = 1; tier < LiveEventRewardTiersPrice.RewardTiersCount; tier++)
        {
            // The product id is all that tells which tier was bought, so it is compared with the
            // id that each tier of this event has in the store.
            if (LiveEventRewardTiersPrice.GetStoreProductId(liveEvent, tier) != ProductId)
                continue;

            details.AddPaidTier(tier);
            // Adds the price of the matched tier to the player's spending. A product that matches
            // no tier reaches the refusal below and adds nothing.
            S.PlayerModel.AddSpent(LiveEventRewardTiersPrice.GetPrice(liveEvent, tier));
            return ModelCommandErrorType.Ok;
        }

        return CommandHelpers.Refuse($"BuyLiveEventRewardTierCommand: productId not found. ProductId = {ProductId}");
    }
}

/// <summary>Gives what a run of the event would have brought, without playing it.</summary>
public sealed class GetFastRaidRewardsCommand(LiveEventData liveEventData) : IModelCommand
{
    public LiveEventData LiveEventData { get; } = liveEventData;

    public ModelCommandErrorType Execute()
    {
        // The simulation itself says whether a raid is possible; its code is passed on unchanged,
        // and nothing is granted unless it is Ok.
        var (result, rewards) = FastRaidHelpers.GetSimulatedRewards(LiveEventData);
        if (result != ModelCommandErrorType.Ok)
            return result;

        // Must come before the grant, so that the player is given and shown the amounts with the
        // bonus in them.
        rewards?.ApplyBonus();
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "FastRaidRewards");
        S.PlayerModel.SavePlayerProfile();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Chooses the reward that the event's runs drop.</summary>
public sealed class LiveEventSetTargetRewardCommand(string liveEventId, string targetRewardId) : IModelCommand
{
    public string LiveEventId { get; } = liveEventId;

    public string TargetRewardId { get; } = targetRewardId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(LiveEventId) is not { } liveEvent)
            return CommandHelpers.Refuse($"LiveEventSetTargetRewardCommand: event not found: {LiveEventId}");

        var gameData = S.GameData;
        // Equipment is tried first and stored under its own id. A character is stored as the name
        // of its currency instead, and an id that is neither sets the target to null.
        liveEvent.LiveEventTargetRewardModel.TargetRewardId = gameData.GetEquipment(TargetRewardId) is not null
            ? TargetRewardId
            : gameData.GetCharacter(TargetRewardId)?.CurrencyType.ToString();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the reward of a milestone.</summary>
public sealed class LiveEventRewardCollectedCommand(string eventId, LiveEventRewardData rewardData, int tier) : IModelCommand
{
    public string EventId { get; } = eventId;

    public LiveEventRewardData RewardData { get; } = rewardData;

    public int Tier { get; } = tier;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(EventId) is not { } liveEvent)
            return Refuse("not found");
        if (liveEvent.LiveEventModelDetails is not { } details)
            return Refuse("Details not found");
        // Asked with the tier in the command, so each tier of a milestone has to be open before
        // its own reward can be taken.
        if (!details.HasPaid(Tier))
            return Refuse($"has not paid for tier {Tier}");
        if (!LiveEventModelDetails.LiveEventRewardCompleted(liveEvent, RewardData))
            return Refuse($"/ {RewardData.Target} has not been completed");
        // Collection is tracked by milestone and tier together, so having taken one tier's reward
        // doesn't block another tier of the same milestone.
        if (details.IsLiveEventRewardCollected(RewardData, Tier))
            return Refuse($"already collected, rewardIndex {RewardData.Index}");

        var player = S.PlayerModel;
        // Marked before the reward is given, so that running the command again for this milestone
        // and tier stops at the check above.
        details.MarkCollected(RewardData, Tier);
        // The result is kept on the gacha model and the same object is granted below, so the box
        // is drawn once and what is kept matches what the player gets.
        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(RewardData.GetReward(Tier));
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true, "meta_event", EventId, $"{Tier}");
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Puts the command's name and the event id in front of each reason, so the callers above pass
    /// just the part that differs.
    /// </summary>
    private ModelCommandErrorType Refuse(string why) => CommandHelpers.Refuse($"LiveEventRewardCollectedCommand: event '{EventId}' {why}");
}
