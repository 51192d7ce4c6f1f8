using Drovane.Model.Commands;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.MainMenu;

/// <summary>A gift for a player who was away for long.</summary>
internal static class WelcomeBack
{
    private const int MostGifts = 3;

    public static async Task OpenWelcomeBackGiftAsync(Greeting greeting)
    {
        var player = S.PlayerModel;
        var absence = S.GameData.GetConfig("WelcomeBackGift.Time", "");
        if (absence == "" || player.LastTimePlayed == 0 || player.BlackboardModel.GetCounter("WelcomeBack") >= MostGifts
            || !ModelTimeHelpers.HasPassedTime(player.LastTimePlayed * 1000, absence) || !MainMenuView.IsMainMenuOnTop)
            return;
        if (S.ModelCommandManager.Execute(new ClaimWelcomeBackGift(S.GameData.GetConfig("WelcomeBackGift.Reward",
            ""))) != ModelCommandErrorType.Ok)
            return;

        var popup = NotificationViewHelpers.OpenGenericWithRewards(
            "Popup.WelcomeBackGift.Title", "Popup.WelcomeBackGift.Text", "Button.Claim", null, player.GachaModel.LastGachaResult);
        if (popup is not null)
            await popup.WaitForPopupToCloseAsync();
        if (greeting.Menu.IsOpen)
            await OpenRewardsViewHelper.ShowRewardsAsync(showRewardsView: true);
    }
}
