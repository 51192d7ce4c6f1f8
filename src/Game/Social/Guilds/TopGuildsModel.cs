namespace Drovane.Social;

/// <summary>Up to which cycle the player has taken the result of the guild ranking.</summary>
public sealed partial class TopGuildsModel
{
    public long LastRewardCollectCycleEnd { get; set; }
}
