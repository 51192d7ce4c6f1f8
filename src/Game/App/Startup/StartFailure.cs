using Drovane.Services;
using Nakama;
using Newtonsoft.Json;

namespace Drovane.App;

/// <summary>Tells the player in plain words why the game can't start. Even the very first steps must not fail without a word.</summary>
public static class StartFailure
{
    /// <summary>The words for the system's own message box, where not even a window can be opened.</summary>
    public static string Explain(Obstacle obstacle)
    {
        LoadTexts();
        return Texts.Get("Error." + obstacle);
    }

    /// <param name="error">What ended the start-up.</param>
    /// <param name="faqId">The help page on it.</param>
    /// <param name="origin">What the support should know.</param>
    internal static void Tell(Exception error, string faqId, string origin)
    {
        if (Maybe.ViewManager is null)
            ViewServices.Register();
        LoadTexts();
        switch (error)
        {
            case DataFolderInUseException:
                NotificationViewHelpers.OpenGeneric("Popup.Running.Title", "Popup.Running.Text", "Popup.Running.Button", Machine.Quit,
                    canCloseView: false, picture: ConfirmationViewModel.Book);
                break;
            case NoDataFolderException:
                NotificationViewHelpers.OpenGenericNotTranslated(Texts.Get("Popup.Save.Title"),
                    Texts.Get("Error.DataFolder{Folder}", Machine.DataFolder), Texts.Get("Button.Reload"), NotificationViewHelpers.Reload,
                    canCloseView: false, picture: ConfirmationViewModel.Book);
                break;
            case UnreadableFileException:
                NotificationViewHelpers.OpenGeneric("Popup.Save.Title", "Error.SaveUnreadable", "Button.Reload",
                    NotificationViewHelpers.Reload, canCloseView: false, picture: ConfirmationViewModel.Book);
                break;
            default:
                NotificationViewHelpers.OpenStartError(IsConnectionAtFault(error)
                    ? NotificationViewHelpers.ConnectionError
                    : NotificationViewHelpers.DamagedError, faqId, origin);
                break;
        }
    }

    private static void LoadTexts()
    {
        if (Maybe.Localization is { ServiceReady: true })
            return;

        try
        {
            TextSteps.LoadShipped();
        }
        catch (Exception error)
        {
            Log.Error("StartFailure: there are no words for it, either", error);
        }
    }

    // A game that has all it needs on this machine can't miss a connection.
    private static bool IsConnectionAtFault(Exception error) =>
        Maybe.EnvironmentConfigurationManager is not null && (StaticFiles.ArePublished || !new ServerRoute().IsEmbedded)
        && error is HttpRequestException or ApiResponseException or TimeoutException or JsonException or InvalidDataException
            or (IOException and not (FileNotFoundException or DirectoryNotFoundException));
}
