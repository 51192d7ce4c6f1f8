using Drovane.Services;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

/// <summary>Asks for the reason of a report, and thanks the player once the server has it.</summary>
public sealed class ReportPlayerView : ViewBase<ReportPlayerViewModel>
{
    private const int ShortestDescription = 3;

    public void OnClickReport() => ReportAsync(Context!).WrapErrors();

    private static async Task<BackendResult> SendAsync(ReportPlayerViewModel report, string moreInfo)
    {
        if (S.NakamaService is not { } server)
            return BackendResult.Fail;

        try
        {
            await server.ReportPlayerAsync(report.ReportType, report.PlayerId, report.PlayerName, report.GuildId,
                report.SelectedOption.ToString(), moreInfo, report.AdditionalInfo);
            return BackendResult.Success;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            S.Log.Warning("ReportPlayerView: the report was not taken: " + error.Message);
            return BackendResult.Fail;
        }
    }

    private async Task ReportAsync(ReportPlayerViewModel report)
    {
        var moreInfo = "";
        if (report.SelectedOption == ReportPlayerOptions.Other)
        {
            moreInfo = await EnterTextViewHelpers.OpenGenericAndGetResult("Popup.ReportPlayer.MoreInfo.Title",
                "Popup.ReportPlayer.MoreInfo.Description", ShortestDescription, "Popup.EnterText.TooShort");
            if (string.IsNullOrEmpty(moreInfo) || !IsOpen)
                return;
        }

        if (await League.RetryBehindOverlayAsync(() => SendAsync(report, moreInfo), tries: 1) != BackendResult.Success)
        {
            NotificationViewHelpers.OpenGenericError();
            return;
        }

        Close();
        NotificationViewHelpers.OpenGeneric("Generic.Info", "Popup.ReportPlayer.Thanks", picture: NotificationViewModel.Letter);
    }
}
