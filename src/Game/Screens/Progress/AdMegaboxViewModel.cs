using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;
using Drovane.Screens.Shop;

namespace Drovane.Screens.Progress;

/// <summary>A chest that every ad helps to fill, and a few small rewards for an ad each.</summary>
public sealed class AdMegaboxViewModel : ViewModelBase
{
    public AdMegaboxModel AdMegaboxModel { get; } = S.PlayerModel.AdMegaboxModel;

    public List<AdMegaboxTaskViewModel> Items { get; } = [.. AdMegaboxModel.GetRewardItems(GenerationType.Visualization)
        .Select(static (reward, tier) => new AdMegaboxTaskViewModel(tier, reward)).OrderBy(static task => task.Collected)];

    public float MegaboxProgress => (float)AdMegaboxModel.NumberAdWatched / AdMegaboxModel.Target;

    public string MegaboxProgressString => $"{AdMegaboxModel.NumberAdWatched}/{AdMegaboxModel.Target}";

    public long TimeToWatchNextAd =>
        AdMegaboxModel.HasWatchedAllItemAds
            ? 1000L * (S.PlayerModel.GetPlacement(AdMegaboxModel.Placement)?.SecondsLeftToWatchNext() ?? 0)
            : 0;

    public int NumberMegaboxAvailable => AdMegaboxModel.MultipleActionsPerTimeRangeModel.NumberActionsLeft();

    public long TimeToNextMegabox => AdMegaboxModel.MultipleActionsPerTimeRangeModel.MilliSecondsLeftForNextAction();

    public void OnClickClaimChest()
    {
        if (S.ModelCommandManager.Execute(new ClaimAdMegaboxCommand()) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showIndividualRewards: true);
    }

    public void OnTimeEnded() => S.ModelCommandManager.Execute(new UpdateAdMegaboxCommand());

    public void OnClickGachaInfo() => S.ViewManager.Open<ShopGachaInfoView>(
        new ShopGachaInfoViewModel(Texts.Get("Popup.AdMegebox.Title"), ClaimAdMegaboxCommand.GetGachaString()));
}

/// <summary>One of the small rewards. They are taken in turn.</summary>
public sealed class AdMegaboxTaskViewModel : ViewModelBase
{
    // More coins need a larger vessel.
    private static readonly string[] Vessels = ["CoinsCup", "CoinsPot", "CoinsBath"];

    public AdMegaboxTaskViewModel(int tier, RewardItemModel reward)
    {
        Tier = tier;
        RewardItemViewModel = RewardItemViewModelFactory.CreateSummaryViewModel(reward);
        if (reward.Id != nameof(CurrencyType.Soft))
            return;

        var vessel = Vessels[Math.Min(tier, Vessels.Length - 1)];
        RewardItemViewModel.BigIcon = AssetRepositoryConverters.GetIcon("Shop_" + vessel);
        RewardItemViewModel.Name = Texts.Get("Popup.Shop.Name." + vessel);
    }

    public int Tier { get; }

    public RewardItemViewModel RewardItemViewModel { get; }

    public bool Collected => Tier < S.PlayerModel.AdMegaboxModel.CurrentRewardTier;

    public bool CanWatchAd => Tier == S.PlayerModel.AdMegaboxModel.CurrentRewardTier;

    public bool IsWaiting => !Collected && !CanWatchAd;

    public void OnAdWatched()
    {
        // The screen may be open since yesterday. This ad is today's first then, and others are to follow.
        S.ModelCommandManager.Execute(new UpdateAdMegaboxCommand(), updateUiBinders: false);
        if (S.ModelCommandManager.Execute(new ClaimAdMegaboxRewardItemCommand(Tier)) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject();
    }
}
