using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.MainMenu;

/// <summary>Nothing that was earned is lost with the end of a season.</summary>
internal static class SeasonEnd
{
    public static async Task CheckSeasonalPassEnd(Greeting greeting)
    {
        var pass = S.PlayerModel.SeasonalPassModel;
        if (!OnlineState.IsClockConfirmed || !FeatureSwitch.IsUnlocked("SeasonalPass") || !MainMenuView.IsMainMenuOnTop
            || pass.SeasonalPassData is null)
            return;

        if (pass.IsSeasonFinished())
        {
            CollectTasks(pass);
            await LobbyPopups.SeasonLeftovers.ShowIfDueAsync(greeting);
            await LobbyPopups.SeasonBonus.ShowIfDueAsync(greeting);
            S.ModelCommandManager.Execute(new UpdateSeasonalPassCommand());
        }
        if (!FeatureSwitch.IsEnabled("AutoActivateBattlePassForSupport"))
            return;

        if (pass is { AutoActivationLeft: > 0, Paid: false })
            await ActivateAsync(pass, isSuper: false);
        if (pass is { AutoActivationLeftSuper: > 0, PaidSuper: false } && await ActivateAsync(pass, isSuper: true))
            await OpenRewardsViewHelper.ShowRewardsAsync(showRewardsView: true);
    }

    private static void CollectTasks(SeasonalPassModel pass)
    {
        if (pass.HasCollectedAllTasks())
            return;

        var daily = pass.DailyTasks.Where((_, index) => pass.IsDailyTaskCompletedAndCanBeCollected(index));
        foreach (var id in daily.Concat(pass.SeasonTasks.Where(S.PlayerModel.AchievementManagerModel.IsAchievementCompleted)).ToList())
            S.ModelCommandManager.Execute(new CollectAchievementCommand(id, storeInLastGachaResult: false));
    }

    // Support has promised the player this pass.
    private static async Task<bool> ActivateAsync(SeasonalPassModel pass, bool isSuper)
    {
        var title = isSuper ? "Generic.SeasonalPass.Super.Name" : "Generic.SeasonalPass.Name";
        if (NotificationViewHelpers.OpenGeneric(title, "Popup.SeasonalPassAutoActivated", picture: "Large/Stamp") is { } popup)
            await popup.WaitForPopupToCloseAsync();
        if (S.ModelCommandManager.Execute(new SeasonalPassAutoActivateCommand(isSuper)) != ModelCommandErrorType.Ok)
            return false;

        S.Analytics.Auto().Activate().SeasonalPass(pass, isSuper).Send();
        return S.ModelCommandManager.Execute(new BuySeasonalPassCommand(isSuper)) == ModelCommandErrorType.Ok;
    }
}
