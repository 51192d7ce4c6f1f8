namespace Drovane.Model.Rewards;

/// <summary>Some percent more of one item, and why.</summary>
public sealed class BonusRewardModel
{
    /// <summary>In lower case.</summary>
    public string ItemId { get; set; } = "";

    public int Multiplier { get; set; }

    public string? Reason { get; set; }
}
