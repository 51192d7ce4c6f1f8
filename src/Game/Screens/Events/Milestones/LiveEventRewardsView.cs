using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Leagues;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Shop;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Newtonsoft.Json;

namespace Drovane.Screens.Events;

public sealed class LiveEventRewardsView : ViewBase<LiveEventRewardsViewModel>
{
    [Authored("The milestones.", Required = true)] public ItemList? Steps { get; init; }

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
            Steps!.ScrollTo(track.NextUnclaimedIndex - 1, viewAt: 0f, itemAt: 0f);
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.Title = Texts.Get("Generic.Rewards");
        model.ShowTitle = true;
        model.ShowEnergyBar = false;
    }
}
