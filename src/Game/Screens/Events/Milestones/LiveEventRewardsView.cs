using Drovane.Screens.TopBar;
using Drovane.Services;

namespace Drovane.Screens.Events;

public sealed class LiveEventRewardsView : ViewBase<LiveEventRewardsViewModel>
{
    [Authored("The milestones with a second reward to be bought.", Required = true)] public ItemList? Steps { get; init; }

    [Authored("The milestones where all are free.", Required = true)] public ItemList? FreeSteps { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override void OnOpen()
    {
        base.OnOpen();
        var track = Context!;
        if (track.HasTier1)
        {
            FeatureEngagement.View(LiveEventRewardsViewModel.AnalyticsSource, FeatureEngagement.Category.Offer, track.TierProductId,
                runStartTime: track.LiveEventModel.StartTime);
        }

        if (track.NextUnclaimedIndex >= 2)
            (track.HasTier1 ? Steps : FreeSteps)!.ScrollTo(track.NextUnclaimedIndex - 1, viewAt: 0f, itemAt: 0f);
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        OverrideTitle = Texts.Get("Generic.Rewards");
        model.ShowTitle = true;
        model.ShowEnergyBar = false;
    }
}
