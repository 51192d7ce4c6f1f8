using Drovane.Data;
using Drovane.Model.MiniGames;
using Drovane.Screens.Buying;
using Drovane.Services;

namespace Drovane.Screens.MiniGames;

/// <summary>The board as the game of a mini-game event: each ticket is a throw.</summary>
public sealed class MiniGameEventBoardGame : Widget, IMiniGameEvent
{
    private ButtonBuy? _buttonBuy;

    [Authored("The board.", Required = true)] public BoardGame? BoardGame { get; init; }

    public bool IsPlaying => BoardGame!.IsPlaying;

    private static MiniGameEventModel Event => S.PlayerModel.LiveOpsModel.MiniGameEventModel!;

    private static MiniGameEventData Cycle => Event.MiniGameEventData!;

    public void OnOpen(ButtonBuy buttonBuy)
    {
        _buttonBuy = buttonBuy;
        buttonBuy.Init(Texts.Get("Popup.BoardGame.RollDice.RollButton.Text"), Cycle.Currency, 1,
            () => Task.FromResult(BoardGame!.Throw(Cycle.Currency)), OnThrown);
        buttonBuy.Origin = "throw_dice_mini_game_event";

        // The board of a live event has a clock; the last owner keeps the table.
        if (S.PlayerModel.BoardGameModel is not { TimerModel: null })
            S.PlayerModel.BoardGameModel = new BoardGameModel();
        BoardGame!.Init(BoardGameConfig.ForMiniGameEvent(Cycle));
    }

    public void BindersUpdated() =>
        _buttonBuy?.SetDisabled(Event.GetNumberTimesCanPlayMiniGame() < 1, Texts.Get("Popup.MiniGameEvent.NoTickets"));

    public void UseAllTickets() => BoardGame!.PlayMany(Event.GetNumberTimesCanPlayMiniGame(), () =>
    {
        var hasThrown = BoardGame.Throw(Cycle.Currency, fast: true) == Model.Commands.ModelCommandErrorType.Ok;
        if (hasThrown)
            MiniGameEventFeatureEngagement.Play(Event, Cycle.Currency, "use_all");
        return hasThrown;
    });

    private Task OnThrown()
    {
        MiniGameEventFeatureEngagement.Play(Event, Cycle.Currency);
        BoardGame!.Play();
        return Task.CompletedTask;
    }
}
