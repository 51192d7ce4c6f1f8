namespace Drovane.Services;

/// <summary>An account is played on one device at a time.</summary>
public static class DeviceAlreadyPlayingHelper
{
    /// <summary>Done when the player has read it and the reload is under way.</summary>
    public static async Task ShowErrorAndReloadAsync()
    {
        await NotificationViewHelpers.WaitForTurnAsync();
        if (NotificationViewHelpers.OpenGenericError("Error.TwoDevices") is not { } popup)
            return;

        await popup.WaitForPopupToCloseAsync();
        S.ReloadManager?.ReloadGame();
    }
}
