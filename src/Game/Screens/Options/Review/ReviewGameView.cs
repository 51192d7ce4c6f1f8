using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Records;
using Drovane.Services;

namespace Drovane.Screens.Options;

/// <summary>Asks whoever likes the game for a review, and whoever doesn't for a letter.</summary>
public sealed class ReviewGameView : ViewBase<ReviewGameViewModel>
{
    private bool _hasReviewInfo;

    public string? StoreUrl { get; set; }

    private static IStoreReview? Store => FeatureSwitch.IsEnabled("AndroidRatingPopup") ? ServiceLocator.Get<IStoreReview>() : null;

    /// <summary>Unless the player has reviewed the game, or was asked too recently.</summary>
    public static async Task OpenIfNotReviewedYetAsync(string? storeUrl)
    {
        if (!IsDue(S.PlayerModel.BlackboardModel))
            return;

        S.ModelCommandManager.Execute(new ReviewGameAskedCommand());
        if (S.ViewManager.Open<ReviewGameView>(new ReviewGameViewModel()) is not { } view)
            return;

        view.StoreUrl = storeUrl;
        await view.WaitForPopupToCloseAsync();
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoreUrl = GameConfig.GetStoreUrl();
        S.Analytics.Open().RateApp().Send();
        RequestReviewInfoAsync().WrapErrors();
    }

    public void OnLeftButtonClick()
    {
        if (GameConfig.SupportMail == "")
        {
            Close();
            return;
        }

        Ask(ReviewGameState.AskFeedback);
        TakeFocus(MainButton);
    }

    public void OnRightButtonClick()
    {
        if (IsClosing)
            return;

        if (Context!.ReviewState == ReviewGameState.AskLikeGame)
        {
            Ask(ReviewGameState.AskReview);
            return;
        }

        if (Context.ReviewState == ReviewGameState.AskFeedback)
            new PlayerSupportMinimalistic().ContactUsImmediately("Review");
        else if (OnOpenStoreToReview())
            S.ModelCommandManager.Execute(new ReviewGameCommand());
        Close();
    }

    private static bool IsDue(BlackboardModel records)
    {
        var pauses = S.GameData.GetConfig("AskReview.MinTimeBetween", "1d").Split(';');
        var pause = pauses[Math.Clamp(records.GetCounter(BlackboardModel.ReviewGameNumberTimeAsked), 0, pauses.Length - 1)];
        return !records.IsToggleOn(BlackboardModel.ReviewGameId)
            && ModelTimeHelpers.HasEnoughTimePassedSinceLastTime(records.GetCounter(BlackboardModel.ReviewGameLastTimeAskedId) * 1000L,
                pause);
    }

    private async Task RequestReviewInfoAsync() => _hasReviewInfo = Store is { } store && await store.RequestReviewInfoAsync();

    private void Ask(ReviewGameState state)
    {
        Context!.ReviewState = state;
        UpdateBindings();
    }

    private bool OnOpenStoreToReview()
    {
        if (_hasReviewInfo && Store is { } store)
        {
            store.Launch();
            return true;
        }
        if (!string.IsNullOrEmpty(StoreUrl))
            return Machine.Open(StoreUrl);

        S.Log.Error("ReviewView: no storeUrl set");
        return false;
    }
}
