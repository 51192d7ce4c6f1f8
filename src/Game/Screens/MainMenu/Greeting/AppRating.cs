using Drovane.Screens.Options;

namespace Drovane.Screens.MainMenu;

/// <summary>The moment to ask for a review is just after a success.</summary>
public static class AppRating
{
    public static Task TriggerAppRatingAsync(Greeting greeting)
    {
        var achievements = S.PlayerModel.AchievementManagerModel;
        var isProud = achievements.AchievementsJustCompleted.Any(id => achievements.GetAchievementData(id) is { ShowAppRating: true });
        return isProud && MainMenuView.IsMainMenuOnTop && GameConfig.GetStoreUrl() is { Length: > 0 } page
            ? ReviewGameView.OpenIfNotReviewedYetAsync(page)
            : Task.CompletedTask;
    }
}
