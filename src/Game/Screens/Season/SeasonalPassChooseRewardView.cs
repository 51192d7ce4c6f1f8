using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

/// <summary>One of two rewards.</summary>
public sealed class SeasonalPassChooseRewardView : ViewBase<SeasonalPassChooseRewardViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        AndroidBackButtonEnabled = Context!.ShowRewards;
    }

    public void OnCollect()
    {
        var model = Context!;
        var command = new CollectSeasonalPassRewardCommand(model.Tokens, model.Season, model.TrackType, model.SelectedIndex, false);
        var result = S.ModelCommandManager.Execute(command);
        Close();
        if (result == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewards(model.ShowRewards, MainButton, showIndividualRewards: true);
    }
}

public sealed class SeasonalPassChooseRewardViewModel(SeasonalPassTrackType trackType, int tokens, string reward, string reward2,
    bool showRewards) : ViewModelBase
{
    public SeasonalPassTrackType TrackType => trackType;

    public int Tokens => tokens;

    public int Season { get; } = S.PlayerModel.SeasonalPassModel.Season;

    /// <summary>Off at the end of a season, when the choice can't be put off either.</summary>
    public bool ShowRewards => showRewards;

    public UiSingleItemReward Reward { get; } = new(reward);

    public UiSingleItemReward Reward2 { get; } = new(reward2);

    public int SelectedIndex { get; private set; }

    public bool IsSelectedReward1 => SelectedIndex == 0;

    public bool IsSelectedReward2 => SelectedIndex == 1;

    public void ChooseReward1() => SelectedIndex = 0;

    public void ChooseReward2() => SelectedIndex = 1;
}
