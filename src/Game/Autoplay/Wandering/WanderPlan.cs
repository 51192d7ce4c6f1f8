using Drovane.DebugTools;

namespace Drovane.Autoplay;

/// <summary>Who wanders, when and for how long. The same plan gives the same walk.</summary>
public sealed record WanderPlan
{
    public string Preset { get; init; } = Presets.NewPlayer;

    public int Seed { get; init; } = 1;

    public int Days { get; init; } = 1;

    public double MinutesADay { get; init; } = 10d;

    public string? Environment { get; init; }

    /// <summary>Screens or worlds, named as for <c>--start</c>, to which he is taken from the lobby in turn.</summary>
    public IReadOnlyList<string> Aims { get; init; } = [];

    /// <summary>Where a picture of each view goes. It needs a window.</summary>
    public string? ShotsFolder { get; init; }
}
