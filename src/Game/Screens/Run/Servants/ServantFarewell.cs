namespace Drovane.Screens.Run;

/// <summary>No servant waits for a second visit. So Escape, which may only mean "let me think", is asked about.</summary>
internal static class ServantFarewell
{
    public static void Ask(Action leave) =>
        ConfirmationViewHelpers.Open("Popup.Servant.Farewell.Title", "Popup.Servant.Farewell.Text", "Popup.Servant.Farewell.Leave",
            "Popup.Servant.Farewell.Stay", leave, picture: ConfirmationViewModel.WayOut, startsOnNo: true);
}
