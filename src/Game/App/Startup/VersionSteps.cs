namespace Drovane.App;

/// <summary>Whether this version of the game may still be played.</summary>
public static class VersionSteps
{
    /// <summary>There is a newer version, but the player may go on.</summary>
    public const string UpdateAvailablePreference = "NotForcedUpdateAvailable";

    private const string ForcedUpdate = "ForcedUpdate";

    public static async Task CheckAsync(GameTemplateLoader start)
    {
        if (await CheckVersion())
            start.Stop();
    }

    /// <summary>True when the player is left with the request to update.</summary>
    public static async Task<bool> CheckVersion()
    {
        var isForced = S.PlayerModelManagerNakama is { IsClientVersionOutdated: true } || await IsUpdateForcedOnline();
        if (isForced)
            ShowForcedUpdateView();
        return isForced;
    }

    /// <summary>An answer that is no version asks for nothing: a misspelt file or a network's log-in page must lock nobody out.</summary>
    public static bool IsUpdateRequired(string? required, string current) =>
        Version.TryParse(required, out var least) && Version.Parse(current) < least;

    private static async Task<bool> IsUpdateForcedOnline()
    {
        S.PlayerPrefs.SetBool(UpdateAvailablePreference, false);
        if (!GameTemplateLoader.IsInternetConfirmed || !StaticFiles.ArePublished)
            return false;

        try
        {
            var versions = (await VersionChecker.GetOnlineVersionAsync(StaticFiles.Version)).Split(',', StringSplitOptions.TrimEntries);
            if (IsUpdateRequired(versions[0], Machine.Version))
                return true;

            S.PlayerPrefs.SetBool(UpdateAvailablePreference, IsUpdateRequired(versions.ElementAtOrDefault(1), Machine.Version));
        }
        catch (NoVersioningException error)
        {
            S.Log.Info("Can't resolve online version " + error.Message);
        }
        return false;
    }

    private static void ShowForcedUpdateView() => NotificationViewHelpers.OpenGenericNotTranslated(
        Texts.Get("Popup.ForcedUpdate.Title"), Texts.Get("Popup.ForcedUpdate.Text"), Texts.Get("Popup.ForcedUpdate.Button"),
        OpenStorePage, canCloseView: false, ForcedUpdate, ForcedUpdate, picture: "Large/Toolbox");

    // The popup stays, and forgets its action at each press.
    private static void OpenStorePage()
    {
        Machine.Open(GameConfig.GetStoreUrl());
        S.ViewManager.Get<NotificationView>()?.SetCallback(OpenStorePage);
    }
}
