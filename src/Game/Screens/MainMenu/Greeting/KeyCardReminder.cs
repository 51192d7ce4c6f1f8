using Drovane.Model.Records;
using Drovane.Services;

namespace Drovane.Screens.MainMenu;

/// <summary>Now and then tells a regular guest without a key card that he could have one.</summary>
public static class KeyCardReminder
{
    private const string LastShownPreference = "SocialLinkWarning.LastSessionShown";

    private static int Sessions => S.PlayerModel.BlackboardModel.GetCounter(BlackboardModel.NumberSessionsId);

    private static bool CouldSignIn => S.InternetReachability is { IsInternetConfirmed: true }
        && S.NakamaService is { SocialResponseReceived: true } && S.PlayGamesService is { IsSignedIn: false };

    public static async Task TryOpenSocialLinkWarningAsync(bool force)
    {
        if (!force && !(CouldSignIn && IsDue()))
            return;

        S.PlayerPrefs.SetInt(LastShownPreference, Sessions);
        S.PlayerPrefs.Save();
        var isWanted = false;
        if (NotificationViewHelpers.OpenGeneric("Popup.SaveProgress.Title", "Popup.SaveProgress.DescriptionGoogle",
                "Popup.SaveProgress.Connect", () => isWanted = true, picture: "Large/BrassKey") is { } popup)
            await popup.WaitForPopupToCloseAsync();
        if (isWanted && !KeyCardSignIn.IsSignedIn)
            await KeyCardSignIn.ToggleAsync();
    }

    private static bool IsDue()
    {
        var sessionsBeyond = Sessions - S.GameData.GetConfig("SocialLinkWarning.SessionsRequired", 20);
        var interval = Math.Max(1, S.GameData.GetConfig("SocialLinkWarning.Interval", 10));
        return sessionsBeyond >= 0 && sessionsBeyond % interval == 0
            && S.PlayerPrefs.GetInt(LastShownPreference) < Sessions && MainMenuView.IsMainMenuOnTop;
    }
}
