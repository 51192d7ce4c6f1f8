namespace Drovane.Services;

/// <summary>What the server says about the devices on which this player plays. As long as it says nothing, all is well.</summary>
public sealed class StartSessionData
{
    /// <summary>Milliseconds since 1970; 0 when the server did not tell.</summary>
    public long ServerTime { get; set; }

    public bool IsPlayingWithMultipleDevices { get; set; }

    /// <summary>Another device plays: this one must not go on.</summary>
    public bool BlockLaunch { get; set; }

    public bool SameDeviceAsLastTime { get; set; } = true;
}
