/*
 * Commands that pay out rewards for promo codes, returning players, player levels and the menu's
 * ad chest. Most check their condition first, then use up what entitles the player and hand the
 * rolled rewards to CommandHelpers.GrantAndShow. That leaves them in LastGachaResult, which holds
 * one result at a time, until the last command here clears it for the popup.
 */
using Drovane.Model.LiveOps;

namespace Drovane.Model.Commands;

/// <summary>Redeems a promo code. A code of a live event opens the event.</summary>
public sealed class ClaimPromoCodeCommand(string code) : IModelCommand
{
    public string Code { get; } = code;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.PromoCodesModel.HasReceived(Code))
            return CommandHelpers.Refuse($"ClaimPromoCodeCommand: code '{Code}' already claimed");

        var gameData = S.GameData;
        // A live event's code skips the promo table, with its time window and reward, and is only
        // noted as received. Letter case doesn't matter in either lookup.
        if (!gameData.LiveEvents.Exists(row => row.PromoCode != "" && row.PromoCode.Equals(Code, StringComparison.OrdinalIgnoreCase)))
        {
            if (gameData.PromoCodes.Find(row => row.Id.Equals(Code, StringComparison.OrdinalIgnoreCase)) is not { } promo)
                return CommandHelpers.Refuse($"ClaimPromoCodeCommand: code '{Code}' not found");
            if (!PromoCodesModel.IsActive(promo.StartTime, promo.Duration))
                return CommandHelpers.Refuse($"ClaimPromoCodeCommand: code '{Code}' not active anymore");
            if (promo.Reward != "")
                CommandHelpers.GrantAndShow(player.GachaModel.GetGachaRewards(promo.Reward), canOverflowSoftLimit: true, "promo", Code);
        }

        // Reached only once the checks have passed, so a refused code isn't used up. A promo
        // without a reward is noted too.
        player.PromoCodesModel.SetReceived(Code);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Welcomes a player back after a long time.</summary>
public sealed class ClaimWelcomeBackGift(string? gift) : IModelCommand
{
    private const int MostGifts = 3;

    /// <summary>
    /// LastTimePlayed is in seconds, hence the factor 1000, and 0 means no time was noted yet. The
    /// counter allows gifts at 0, 1 and 2 and stops at 3. GoToPauseCommand leaves the time alone
    /// while this is true, so a gift that is due isn't lost by leaving the game.
    /// </summary>
    public static bool IsDue => S.GameData.GetConfig("WelcomeBackGift.Time", "") is { Length: > 0 } absence
        && S.PlayerModel is { LastTimePlayed: not 0 and var lastTime } player && player.BlackboardModel.GetCounter("WelcomeBack") < MostGifts
        && ModelTimeHelpers.HasPassedTime(lastTime * 1000, absence);

    public string WelcomeBackGift { get; } = gift?.Trim() ?? "";

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        // Moved before the gift is looked at, so the absence is measured anew even when an empty
        // gift ends in Error.
        player.LastTimePlayed = player.GetTimeNowMilli() / 1000;
        if (WelcomeBackGift == "")
            return ModelCommandErrorType.Error;

        var rewards = player.GachaModel.GetGachaRewardsFromList(WelcomeBackGift);
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "welcome_back_gift");
        player.BlackboardModel.IncreaseCounter("WelcomeBack", 1);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the reward of a player level.</summary>
public sealed class CollectLevelUpCommand : IModelCommand
{
    public int Level { get; set; }

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        // Taking the level off the list is also the check: a second claim finds nothing to remove
        // and pays nothing. A level without rewards still comes off and ends in Ok.
        if (!player.PlayerLevelModel.CanCollectRewardForLevels.Remove(Level))
            return ModelCommandErrorType.Error;

        if (player.PlayerLevelModel.GetLevelRewards(Level) is { } rewards)
            CommandHelpers.GrantAndShow(player.GachaModel.GetGachaRewards(rewards), canOverflowSoftLimit: true, "player_level_up");
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Opens the chest that the menu offers for an ad, after the ad.</summary>
public sealed class CollectStartChestAdCommand(string placement, bool isLegendary) : IModelCommand
{
    public string Placement { get; } = placement;

    public bool IsLegendary { get; } = isLegendary;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (!player.StartChestAdAvailable)
            return CommandHelpers.Refuse("CollectStartChestAdCommand: chest not available.");

        var box = S.GameData.GetConfig(IsLegendary ? "Ads.LegendaryChest.GachaBoxId" : "Ads.StartChest.GachaBoxId", "");
        if (box == "")
            return CommandHelpers.Refuse("CollectStartChestAdCommand: no gachaBoxId.");
        // Must come before WatchedAd, which adds this very watch to the count. With a cap of 1 and
        // an empty list, 1 is left here and 0 after it; asked afterwards, the chest would be
        // refused.
        if (player.GetPlacement(Placement) is not { } watched || !watched.CanWatchAd())
            return CommandHelpers.Refuse($"CollectStartChestAdCommand: placement {Placement} was capped.");

        watched.WatchedAd();
        player.StartChestAdAvailable = false;
        CommandHelpers.GrantAndShow(player.GachaModel.GetGachaRewards(box), canOverflowSoftLimit: true, "start_chest");
        // The legendary chest leaves this counter as it is.
        if (!IsLegendary)
            player.BlackboardModel.IncreaseCounter("Chest1", 1);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The reward popup has shown the last rewards.</summary>
public sealed class ResetLastGachaResultCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.GachaModel.LastGachaResult = null;
        return ModelCommandErrorType.Ok;
    }
}
