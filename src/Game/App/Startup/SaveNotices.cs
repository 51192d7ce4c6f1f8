using Drovane.Model.Persistence;

namespace Drovane.App;

/// <summary>Tells the player in plain words what is wrong with the save. Lives until the next reload.</summary>
internal sealed class SaveNotices : IService
{
    private const string Title = "Popup.Save.Title";

    private volatile string? _writeFailure;
    private bool _isWriteFailureTold;
    private bool _isDestroyed;

    private SaveNotices()
    {
        S.DiskService.DiskFullCallback = () => _writeFailure = "Error.DiskFull";
        S.DiskService.WriteRefusedCallback = () => _writeFailure = "Error.SaveRefused";
    }

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>Holds the start-up until the player has read what went wrong so far, and goes on watching afterwards.</summary>
    public static async Task StartAsync()
    {
        var notices = ServiceLocator.Register(static () => new SaveNotices());
        if (Maybe.PlayerModelManager is PlayerModelManagerOffline { Loss: not SaveLoss.None and var loss })
            await TellAsync(loss == SaveLoss.Everything ? "Popup.Save.Lost" : "Popup.Save.Earlier");

        // A folder that takes no save is better found now than after an evening's play.
        S.PlayerModelManager.Save();
        S.PlayerModelManager.Flush();
        await notices.TellWriteFailureAsync();
        notices.WatchAsync().WrapErrors();
    }

    public void Destroy() => _isDestroyed = true;

    private static async Task TellAsync(string textId)
    {
        var view = NotificationViewHelpers.OpenGeneric(Title, textId, showCloseButton: false, picture: ConfirmationViewModel.Book);
        while (view.Exists() && view.IsOpen)
            await Wait.Frame;
    }

    // A fight is not interrupted for it: the failed save is tried again with every change.
    private async Task WatchAsync()
    {
        while (!_isWriteFailureTold)
        {
            await Wait.Real(1f);
            if (_isDestroyed)
                return;
            if (_writeFailure is not null && S.GameStateManager.CurrentState is MainMenuState && !S.ViewManager.IsOpen<NotificationView>())
                await TellWriteFailureAsync();
        }
    }

    private Task TellWriteFailureAsync()
    {
        if (_writeFailure is not { } textId)
            return Task.CompletedTask;

        _isWriteFailureTold = true;
        return TellAsync(textId);
    }
}
