using Drovane.Model.Features;

namespace Drovane.Services;

internal enum ReturnVerdict
{
    GoOn,
    Reload,
    PlayedElsewhere,
}

/// <summary>Whether the game may go on where it was when the player comes back, or must begin anew.</summary>
internal static class ReturnChecks
{
    private const string PlayerCollection = "PlayerData";
    private const string PlayerKey = "PlayerModel";

    private static float LongestAbsenceMinutes =>
        Maybe.GameData?.GetConfig("ReturnFromPause.MinMinutesToCheckForReload", 50f) ?? 50f;

    public static async Task<ReturnVerdict> Judge(double secondsAway)
    {
        if (IsLeagueOver())
            return ReturnVerdict.Reload;

        var devices = await AskAboutDevices();
        if (devices is { BlockLaunch: true })
            return ReturnVerdict.PlayedElsewhere;

        return devices is { SameDeviceAsLastTime: false } || secondsAway >= LongestAbsenceMinutes * 60d || await IsSaveChanged()
            ? ReturnVerdict.Reload
            : ReturnVerdict.GoOn;
    }

    // In a run it would cost the player the run.
    private static bool IsLeagueOver() => S.LeagueService is { HasEndedLeague: true }
        && S.Mediation is not { IsAdPlaying: true } && Maybe.GameStateManager?.CurrentState is { StartsRuns: true };

    private static async Task<StartSessionData?> AskAboutDevices()
    {
        if (Maybe.PlayerModel is not { } player || S.Nakama is not { } server || S.InternetReachability is not { IsInternetConfirmed: true }
            || !FeatureSwitch.IsEnabled("CheckDeviceAlreadyPlayingOnPause"))
            return null;

        var devices = await server.IsDeviceAlreadyPlayingAsync();
        player.HandleDeviceAlreadyPlaying(devices.IsPlayingWithMultipleDevices);
        return devices;
    }

    private static async Task<bool> IsSaveChanged()
    {
        try
        {
            return S.Nakama is { UserId: not "" } server && S.DataStorage is { } storage
                && (await storage.GetMultiPartDataVersion(PlayerCollection, PlayerKey, server.UserId)).ExternallyModified;
        }
        catch (Exception error)
        {
            S.Log.Warning("ReturnChecks: the server's copy can't be looked at: " + error.Message);
            return false;
        }
    }
}
