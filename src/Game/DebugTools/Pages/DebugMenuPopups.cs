using Drovane.Screens.Account;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Options;
using Drovane.Screens.Shop;
using Drovane.Services;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Opens what a player meets only seldom.</summary>
public static class DebugMenuPopups
{
    [DebugMenu("Test/Popups/Review Game/Open Popup", AutoClose = true)]
    public static void OpenReview() => S.ViewManager.Open<ReviewGameView>(new ReviewGameViewModel())?.StoreUrl = GameConfig.GetStoreUrl();

    [DebugMenu("Test/Popups/Review Game/Do all checks before Open Popup", AutoClose = true)]
    public static Task OpenReviewIfDue() => ReviewGameView.OpenIfNotReviewedYetAsync(GameConfig.GetStoreUrl());

    [DebugMenu("Test/Popups/Review Game/Reset already asked & last time asked")]
    public static void ForgetReview()
    {
        Player.BlackboardModel.RemoveToggle("ReviewGame");
        Player.BlackboardModel.RemoveCounter("LastTimeReviewAsked");
    }

    [DebugMenu("Test/Popups/Accept Terms", AutoClose = true)]
    public static void AcceptTerms() => S.ViewManager.Open<AcceptTermsView>();

    [DebugMenu("Test/Popups/Restore Account", AutoClose = true)]
    public static void RestoreAccount() =>
        S.ViewManager.ForceOpen<RestoreAccountView>(new RestoreAccountViewModel(Player, freshGame: true));

    [DebugMenu("Test/Popups/App Tracking Confirmation", AutoClose = true)]
    public static void AppTracking() =>
        AppTrackingConfirmationView.Open(static () => S.Log.Info("Allow"), static () => S.Log.Info("Later"));

    [DebugMenu("Test/Popups/PlayerProfile", AutoClose = true)]
    public static Task PlayerProfile(string playerId) => PlayerProfileViewHelpers.OpenPlayerProfileViewAsync(playerId);

    [DebugMenu("Test/Popups/Social link warning", AutoClose = true)]
    public static Task SocialLinkWarning() =>
        S.ViewManager.Get<MainMenuView>() is { IsOpen: true }
            ? KeyCardReminder.TryOpenSocialLinkWarningAsync(force: true)
            : Task.CompletedTask;

    [DebugMenu("Test/Popups/Loading Popup", AutoClose = true)]
    public static async Task LoadingPopup()
    {
        var model = new LoadingPopupViewModel("Popup.DownloadBundles.Title", "Popup.DownloadBundles.Text",
            "Popup.DownloadBundles.Progress{Percent}",
            showCloseButton: true);
        var popup = S.ViewManager.Open<LoadingPopupView>(model);
        foreach (var (percent, seconds) in new[] { (20, 2f), (60, 2f), (80, 3f), (100, 0f) })
        {
            model.SetLoadingProgressPercent(percent);
            await Wait.Real(seconds);
        }

        if (popup is { IsOpen: true })
            popup.Close();
    }

    [DebugMenu("Test/Popups/Accept Notifications", AutoClose = true)]
    public static void AcceptNotifications() => ServiceLocator.Get<LocalNotificationService>()?.RequestAuthorization();

    [DebugMenu("Test/Notification in 15 seconds")]
    public static void TestNotification() => ServiceLocator.Get<LocalNotificationService>()?.DebugCreateTestNotification(15);

    [DebugMenu("Test/Gacha/Last Gacha Stats", AutoClose = true)]
    public static void LastGachaStats() => S.ViewManager.Open<ShopGachaInfoView>(new ShopGachaInfoViewModel());

    [DebugMenu("Test/Tutorial", AutoClose = true)]
    public static IEnumerable<DebugChoice> Tutorials() =>
        DebugChoice.Each(S.GameData.Tutorial.Select(step => step.Id).Distinct(), id => StartTutorialAsync(id).WrapErrors());

    private static async Task StartTutorialAsync(string id)
    {
        // A step is left out while the menu still covers what it points at.
        if (S.ViewManager.Get<DebugMenuView>() is { IsOpen: true } menu)
            await menu.WaitForPopupToCloseAsync();
        S.TutorialManager?.StartTutorial(id, force: true);
    }
}
