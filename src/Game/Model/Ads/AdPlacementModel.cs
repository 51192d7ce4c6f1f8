namespace Drovane.Model.Ads;

/// <summary>How often the player lately watched ads in one place.</summary>
public sealed partial class AdPlacementModel
{
    public string Placement { get; set; } = "";

    /// <summary>Ticks of the watches that still count, the oldest first.</summary>
    public List<long>? LastWatchedTimes { get; set; }

    /// <summary>For each watch, the ticks from it to the time of day at which it stops counting.</summary>
    public List<long>? RefreshPaceTicks { get; set; }
}
