namespace Drovane.Screens.Ads;

internal static class Waiting
{
    /// <summary>Keeps the loading overlay up until the test holds. False when the player closes it first.</summary>
    public static async Task<bool> Until(Func<bool> test)
    {
        if (test())
            return true;

        var model = new FullScreenLoadingViewModel("Popup.FullScreenLoading.Title", showCloseButton: true);
        var overlay = S.ViewManager.ForceOpen<FullScreenLoadingView>(model);
        while (!test())
        {
            await Wait.Real(0.1f);
            if (overlay is not { IsOpen: true, IsClosing: false })
                return false;
        }

        FullScreenLoadingView.CloseNow();
        return true;
    }
}
