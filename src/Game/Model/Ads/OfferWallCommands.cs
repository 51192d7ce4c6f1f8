/*
 * Keeps the account between the offer wall and the player's gems. Two commands note what the wall
 * reports, as a running balance or as single sums, and the claim reads whichever of the two the
 * feature switch selects. It settles that account first, then grants the gems through the shared
 * reward helper.
 */
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;

namespace Drovane.Model.Ads;

public sealed class OpenOfferWallCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.HasOpenedOfferWall = true;
        return ModelCommandErrorType.Ok;
    }
}

public sealed class SetOfferWallCurrentBalanceCommand(int balance) : IModelCommand
{
    public int Balance => balance;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.OfferWallCurrentBalance = Balance;
        return ModelCommandErrorType.Ok;
    }
}

public sealed class AddOfferWallCreditsCommand(int credits) : IModelCommand
{
    public int Credits => credits;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.OfferWallCreditsToReceive += Credits;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Turns the credits that wait into gems.</summary>
public sealed class ClaimOfferWallRewardCommand : IModelCommand
{
    /// <summary>The offer wall tells all that was ever earned, instead of each sum as it comes.</summary>
    public static bool IsBalanceKept => FeatureSwitch.IsEnabled("TapJoyOfferWall");

    /// <summary>
    /// With a kept balance only the growth since the last claim counts: 250 now and 200 at the last
    /// claim leave 50. A balance that has dropped gives a negative number, which Execute refuses.
    /// </summary>
    public static int CreditsToClaim => IsBalanceKept
        ? S.PlayerModel.OfferWallCurrentBalance - S.PlayerModel.OfferWallLastBalance
        : S.PlayerModel.OfferWallCreditsToReceive;

    /// <summary>
    /// The setting is gems per 100 credits, and the division rounds down: at 50, 3 credits give 1
    /// gem. Multiplying as long keeps large sums from overflowing before the cap.
    /// </summary>
    public static long GetGems(int credits) =>
        Math.Min((long)credits * S.GameData.GetConfig("Offerwall.Hard100Credits", 100) / 100, int.MaxValue);

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        var credits = CreditsToClaim;
        if (credits < 1)
            return CommandHelpers.Refuse($"ClaimOfferWallRewardCommand: not enough credits. Credits = {credits}");

        if (IsBalanceKept)
            player.OfferWallLastBalance = player.OfferWallCurrentBalance;
        else
            player.OfferWallCreditsToReceive = 0;
        var rewards = player.GachaModel.GetGachaRewards($"Hard:{GetGems(credits)}", GenerationType.Reward);
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "offerwall");
        return ModelCommandErrorType.Ok;
    }
}
