using Drovane.Model;

namespace Drovane.Screens.Account;

/// <summary>Shows two games and reports which one the player keeps. Its callers do the keeping.</summary>
public sealed class RestoreAccountView : ViewBase<RestoreAccountViewModel>
{
    private Action<PlayerModel?>? _restoreAccountCallback;
    private Action? _newGameCallback;
    private bool _isChoiceMade;

    public override void Init()
    {
        base.Init();
        _isChoiceMade = false;
        SetCallbacks(null, null);
    }

    public void SetCallbacks(Action<PlayerModel?>? restoreAccountCallback, Action? newGameCallback) =>
        (_restoreAccountCallback, _newGameCallback) = (restoreAccountCallback, newGameCallback);

    /// <summary>False when the popup was taken away first, as a change of scene does.</summary>
    public async Task<bool> WaitForChoiceMade()
    {
        await Wait.Until(() => _isChoiceMade || !IsOpen);
        return _isChoiceMade;
    }

    public void ClickCloud()
    {
        var offered = Context!.PlayerModel;
        ConfirmAsync("Popup.RestoreGame.Confirmation", () => _restoreAccountCallback?.Invoke(offered)).WrapErrors();
    }

    public void ClickLocal() => ConfirmAsync(Context!.HasNoLocalGame ? "Popup.ResetGame.Confirmation" : "Popup.ContinueGame.Confirmation",
        () => _newGameCallback?.Invoke()).WrapErrors();

    private async Task ConfirmAsync(string texts, Action choose)
    {
        if (ConfirmationViewHelpers.Open(texts + ".Title", texts + ".Text", "Button.Yes", "Button.Cancel",
            picture: ConfirmationViewModel.Book, startsOnNo: true) is not { } question)
            return;

        Show(false);
        await question.WaitForPopupToCloseAsync();
        if (!IsOpen)
            return;
        if (question.Choice == ConfirmationChoice.Negative)
        {
            Show(true);
            return;
        }

        Close();
        _isChoiceMade = true;
        choose();
    }

    private void Show(bool isShown)
    {
        Context!.IsShown = isShown;
        UpdateBindings();
    }
}
