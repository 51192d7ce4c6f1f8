namespace Drovane.Screens.Options;

public enum ReviewGameState
{
    AskLikeGame = 0,
    AskFeedback = 1,
    AskReview = 2,
}

public sealed class ReviewGameViewModel : ViewModelBase
{
    private const string Prefix = "Popup.ReviewGame.";

    public ReviewGameState ReviewState { get; set; } =
        S.GameData.GetConfig("ReviewGame.AskLikeGame", true) ? ReviewGameState.AskLikeGame : ReviewGameState.AskReview;

    public string Title => Texts.Get(Question + ".Title");

    public string Text => Texts.Get(Question + ".Text");

    public string? LeftButtonText => AskLikeGame ? Texts.Get(Question + ".Button.No") : null;

    public string RightButtonText => Texts.Get(Question + (AskLikeGame ? ".Button.Yes" : ".Button"));

    private bool AskLikeGame => ReviewState == ReviewGameState.AskLikeGame;

    private string Question => Prefix + (AskLikeGame ? "AskLike" : ReviewState.ToString());
}
