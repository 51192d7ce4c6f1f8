using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

/// <summary>What one track gives at one tier.</summary>
public sealed class PassStampViewModel : TrackStampViewModel
{
    private readonly SeasonalPassRewardsData _tier;
    private readonly SeasonalPassTrackType _track;
    private readonly string _secondText;

    private PassStampViewModel(SeasonalPassRewardsData tier, SeasonalPassTrackType track, string text, bool isExclusive)
    {
        _tier = tier;
        _track = track;
        _secondText = track == SeasonalPassTrackType.Free ? "" : SeasonalPassModel.GetReward(tier, track, rewardIndex: 1);
        Text = text;
        var reward = new UiSingleItemReward(text);
        reward.RewardItemViewModel?.SetAsSeasonalPassReward(isExclusive);
        Reward = reward;
        if (_secondText == "" || new UiSingleItemReward(_secondText).RewardItemViewModel is not { } second)
            return;

        Alternative = second.Icon;
        reward.RewardItemViewModel?.AppendToTooltip(Texts.Get("Season.OrInstead{Reward}", second.Name));
    }

    public string Text { get; }

    public override object Reward { get; }

    public override Sprite? Alternative { get; }

    public override bool IsCollected => Pass.HasCollectedPassReward(_tier.Tokens, _track);

    public override bool IsReached => Pass.Season == _tier.Season && Pass.Tokens >= _tier.Tokens;

    public override bool IsOwned => Pass.HasTrack(_track);

    public bool IsHero => Text.StartsWith(CollectSeasonalPassHeroCommand.RewardHero, StringComparison.Ordinal);

    public bool NeedsChoice => IsHero || _secondText != "";

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;

    /// <summary>Null where the track has nothing at this tier.</summary>
    public static PassStampViewModel? Of(SeasonalPassRewardsData tier, SeasonalPassTrackType track, bool isExclusive = false) =>
        SeasonalPassModel.GetReward(tier, track) is { Length: > 0 } text ? new(tier, track, text, isExclusive) : null;

    public override void OnClick()
    {
        if (IsHero ? !IsCollected : CanCollect && NeedsChoice)
            OpenChoice(isSeasonEnd: false);
        else if (CanCollect && CollectReward(isSeasonEnd: false))
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showIndividualRewards: true);
        else if (IsReached && !IsOwned)
            SeasonPassConfirmPurchaseView.Open();
    }

    public bool CollectReward(bool isSeasonEnd) => ModelCommandErrorType.Ok == S.ModelCommandManager.Execute(
        new CollectSeasonalPassRewardCommand(_tier.Tokens, _tier.Season, _track, rewardIndex: 0, isSeasonEnd));

    public IViewBase? OpenChoice(bool isSeasonEnd) => IsHero
        ? S.ViewManager.Open<SeasonalPassChooseHeroView>(
            new SeasonalPassChooseHeroViewModel(_tier.Tokens, _track, forceChoice: isSeasonEnd, isPreview: !CanCollect))
        : S.ViewManager.Open<SeasonalPassChooseRewardView>(
            new SeasonalPassChooseRewardViewModel(_track, _tier.Tokens, Text, _secondText, showRewards: !isSeasonEnd));
}
