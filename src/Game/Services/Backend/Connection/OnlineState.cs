namespace Drovane.Services;

/// <summary>Whether the calendar can be trusted. A game that plays without a server has only the device's clock.</summary>
public static class OnlineState
{
    public static bool IsClockConfirmed =>
        (S.InternetReachability is null or { IsInternetConfirmed: true }) && (S.Nakama is null or { ServerClockReceived: true });
}
