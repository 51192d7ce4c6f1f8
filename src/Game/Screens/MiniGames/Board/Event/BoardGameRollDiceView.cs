namespace Drovane.Screens.MiniGames;

/// <summary>Throws a die for the board behind it. Until then the player may leave, and keeps the die.</summary>
public sealed class BoardGameRollDiceView : ViewBase<BoardGameRollDiceViewModel>
{
    [Authored("The die.", Required = true)] public BoardGameDie? Die { get; init; }
    [Authored("How long it rolls.")] public float RollDuration { get; init; } = 1f;

    public override void OnOpen()
    {
        base.OnOpen();
        AndroidBackButtonEnabled = true;
        ShowFace();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        if (IsOpen && !IsClosing && Context is { IsReady: true, BoardGameView.Context.LiveEventItemViewModel.HasEnded: true })
            Close();
    }

    public void OnPlusGoldButtonClick() => Choose(1);

    public void OnMinusGoldButtonClick() => Choose(-1);

    /// <summary>The die is paid, and its face is known.</summary>
    public void OnRollDiceClick()
    {
        Context!.Face = S.PlayerModel.BoardGameModel!.DiceRollResult;
        Context.Step = BoardGameRollDiceViewModel.ThrowStep.Rolling;
        AndroidBackButtonEnabled = false;
        UpdateBindings();
        Run(Roll());
    }

    public void OnRollConfirmationClick()
    {
        if (IsClosing)
            return;

        Close();
        Context!.BoardGameView?.OnDiceRollPopUpClosed();
    }

    private IEnumerator<Wait> Roll()
    {
        Die!.Roll(Context!.Face, RollDuration);
        while (Die.IsRolling)
            yield return Wait.Frame;

        Context.Step = BoardGameRollDiceViewModel.ThrowStep.Thrown;
        UpdateBindings();
        TakeFocus(MainButton);
    }

    private void Choose(int by)
    {
        Context!.StepFace(by);
        ShowFace();
        UpdateBindings();
    }

    // The throw reads the face of a gold die from the board.
    private void ShowFace()
    {
        Die!.Show(Context!.Face);
        if (Context.IsGoldDice && S.PlayerModel.BoardGameModel is { } board)
            board.DiceRollResult = Context.Face;
    }
}
