using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Screens.Buying;
using Drovane.Screens.Events;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.MiniGames;

/// <summary>A board game that is an event of its own. A die is thrown in a popup; then the token walks.</summary>
public sealed class LiveEventBoardGameView : ViewBase<LiveEventBoardGameViewModel>
{
    [Authored("The board.", Required = true)] public BoardGame? BoardGame { get; init; }
    [Authored("Throws a die.", Required = true)] public ButtonBuy? DiceButtonBuy { get; init; }
    [Authored("Throws a gold die.", Required = true)] public ButtonBuy? GoldDiceButtonBuy { get; init; }

    public override bool NeedInitTopMenuBar => true;

    /// <summary>
    /// From the event's card, or by itself when dice were earned. Null while nobody can tell whether the event still runs.
    /// </summary>
    public static IViewBase? TryOpen(LiveEventItemViewModel card)
    {
        if (Services.OnlineState.IsClockConfirmed)
            return S.ViewManager.Open<LiveEventBoardGameView>(new LiveEventBoardGameViewModel(card));

        S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Error.Network"), Ui.Selected);
        return null;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        SetUp(DiceButtonBuy!, BoardGameDiceType.Normal, "board_game_roll_dice");
        SetUp(GoldDiceButtonBuy!, BoardGameDiceType.Gold, "board_game_roll_gold_dice");
        if (Context!.LiveEventItemViewModel.LiveEventModel?.LiveEventModelDetails
            ?.GetFirstEffectiveDetailData<BoardGameDetailData>(Context.EventId) is { } board)
            BoardGame!.Init(BoardGameConfig.ForLiveEvent(Context.EventId, board.RewardsId, board.BoardAsset));
        else
            S.Log.Error($"LiveEventBoardGameView: event '{Context.EventId}' has no board");
        UpdateButtons();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        if (IsOpen && !IsClosing && Context!.LiveEventItemViewModel.HasEnded && !BoardGame!.IsPlaying)
            Close();
        else
            UpdateButtons();
    }

    public void OnDiceTimerReset() => Context!.ResetTimer();

    /// <summary>The die shows how far.</summary>
    public void OnDiceRollPopUpClosed() => BoardGame!.Play();

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        OverrideTitle = Context!.LiveEventItemViewModel.Name;
        model.ShowTitle = true;
        model.ShowEnergyBar = true;
        model.HideOptionsButton = true;
        model.SetCustomCurrencyHud(CurrencyType.BoardGameDice);
    }

    private void SetUp(ButtonBuy button, BoardGameDiceType dice, string origin)
    {
        var currency = dice == BoardGameDiceType.Gold ? CurrencyType.BoardGameGoldDice : CurrencyType.BoardGameDice;
        button.Init(Texts.Get("Popup.BoardGame.RollDice.RollButton.Text"), currency, 1, () => Task.FromResult(BoardGame!.BeginThrow(dice)),
            () =>
        {
            S.ViewManager.Open<BoardGameRollDiceView>(new BoardGameRollDiceViewModel(this, dice == BoardGameDiceType.Gold));
            return Task.CompletedTask;
        });
        button.Origin = origin;
    }

    private void UpdateButtons()
    {
        UpdateButton(DiceButtonBuy!, Context!.Dice, "BoardGame.NoDice");
        UpdateButton(GoldDiceButtonBuy!, Context.GoldDice, "BoardGame.NoGoldDice");
    }

    private void UpdateButton(ButtonBuy button, int owned, string reason)
    {
        button.SetDisabled(owned < 1 || BoardGame!.IsPlaying, BoardGame!.IsPlaying ? null : Texts.Get(reason));
        button.ShowCurrencyOwned(owned);
    }
}
