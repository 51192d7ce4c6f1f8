using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.MiniGames;

/// <summary>Shows what the last cycle still gave. Everything is in the player's pockets already.</summary>
public sealed class MiniGameEventAutoCollectView : ViewBase<MiniGameEventAutoCollectViewModel>
{
    private bool _isCollected;

    public override void Init()
    {
        base.Init();
        _isCollected = false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        MiniGameEventFeatureEngagement.View(Context!.MiniGameEventModel, isForced: true);
    }

    public void OnCollect()
    {
        if (_isCollected || !Context!.RewardsListDone)
            return;

        _isCollected = true;
        if (S.PlayerModel.GachaModel.LastGachaResult is { HasRewards: true })
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showRewardsView: false, showIndividualRewards: true);
        S.ModelCommandManager.Execute(new InitLiveOpsCommand());
        Close();
    }

    /// <summary>The way back collects too.</summary>
    public override void Close(bool closedWithCloseButton)
    {
        if (closedWithCloseButton)
            OnCollect();
        else
            base.Close(closedWithCloseButton);
    }

    protected override void OnOpenAnimationDone()
    {
        base.OnOpenAnimationDone();
        if (Context!.RewardItemViewModels.Count == 0)
            OnCollect();
    }
}
