namespace Drovane.Services;

public partial interface INakamaService
{
    /// <summary>The last answer about devices. Null before the first.</summary>
    StartSessionData? StartSessionData => null;

    /// <summary>Asks whether somebody plays with this account elsewhere.</summary>
    Task<StartSessionData> IsDeviceAlreadyPlayingAsync() => Task.FromResult(new StartSessionData());

    /// <summary>Lets another device play while this one rests.</summary>
    Task LogoutDevice() => Task.CompletedTask;
}
