using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>Rewards for playing the mini-game often.</summary>
public sealed class MiniGameEventMilestonesModel
{
    [JsonProperty("P")] public int Progress { get; set; }

    [JsonProperty("C")] public List<int> ClaimedRewardsTarget { get; set; } = [];
}
