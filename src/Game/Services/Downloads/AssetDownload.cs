/*
 * Finds out what is missing, checks the connection, asks the player and then follows the download
 * behind a progress popup. No connection, a refusal or an unfinished download gives false, so a
 * caller may count on the assets only after true. An unfinished download is also told to the
 * player.
 */
namespace Drovane.Services;

/// <summary>Asks the player whether missing assets may be fetched, and shows how that goes.</summary>
public static class AssetDownload
{
    private const long Megabyte = 1_000_000;
    private const string Title = "Popup.DownloadBundles.Title";

    /// <summary>True when all of them are on this machine.</summary>
    public static async Task<bool> EnsureAsync(IReadOnlyList<string> keys)
    {
        // Without the service there is nothing to fetch. The size goes on to the question only
        // when bytes are missing.
        if (ServiceLocator.Get<IAssetDownloads>() is not { } assets || await assets.GetDownloadSizeAsync(keys) is not (> 0 and var size))
            return true;

        var sizeOfAll = await GetFullDownloadSize(assets);
        Ui.InputOn = true;
        if (!await IsOnline())
            return false;

        var question = new DownloadAssetsViewModel(size / Megabyte, sizeOfAll / Megabyte);
        if (S.ViewManager.Open<DownloadAssetsView>(question) is not { } popup)
            return false;

        await popup.WaitForPopupToCloseAsync();
        if (popup.Choice != ConfirmationChoice.Positive)
            return false;
        if (await FollowAsync(assets, question.DownloadAll ? assets.AllKeys : keys))
            return true;

        if (NotificationViewHelpers.OpenGeneric(
            Title, "Popup.DownloadBundles.Failed", picture: "Large/Trolley") is { } message)
            await message.WaitForPopupToCloseAsync();
        return false;
    }

    private static async Task<long> GetFullDownloadSize(IAssetDownloads assets)
    {
        FullScreenLoadingView.Open();
        // The size query may throw, and the loading view must not stay over the game then.
        try
        {
            return await assets.GetDownloadSizeAsync(assets.AllKeys);
        }
        finally
        {
            FullScreenLoadingView.CloseNow();
        }
    }

    private static async Task<bool> IsOnline()
    {
        // Without a service to ask, the player counts as online.
        if (S.Reachability is not { } internet)
            return true;

        await internet.UpdateReachabilityWithLoadingScreenAsync(retryOnFail: true, timeoutSeconds: 10);
        return internet.IsInternetConfirmed;
    }

    // A player who closes the popup only stops waiting: what has been fetched stays.
    private static async Task<bool> FollowAsync(IAssetDownloads assets, IReadOnlyList<string> keys)
    {
        var model = new LoadingPopupViewModel(Title, "Popup.DownloadBundles.Text", "Popup.DownloadBundles.Progress{Percent}",
            showCloseButton: true);
        var popup = S.ViewManager.Open<LoadingPopupView>(model)!;
        var (first, fraction) = (0f, 0f);
        var download = assets.DownloadAsync(keys, done => fraction = done);
        while (!download.IsCompleted && popup.IsOpen)
        {
            // The bar begins at what was there before.
            first = first > 0f ? first : fraction;
            // If the first progress seen is 0.5, then 0.75 shows as 50 percent. A first value of 1
            // would divide by zero, so it shows 100 at once.
            model.SetLoadingProgressPercent(first < 1f ? (int)((fraction - first) / (1f - first) * 100f) : 100);
            await Wait.EndOfFrame;
        }

        S.ViewManager.Close<LoadingPopupView>();
        // The task is polled, not awaited, so its failure doesn't throw but is read here. A
        // download still running after the popup was closed has no exception and is logged as
        // canceled; it too counts as false.
        if (!download.IsCompletedSuccessfully)
            S.Log.Warning("AssetDownload: " + (download.Exception?.InnerException?.Message ?? "Canceled by player"));
        return download.IsCompletedSuccessfully;
    }
}
