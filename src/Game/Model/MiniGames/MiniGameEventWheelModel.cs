using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>The wheel of a mini-game event.</summary>
public sealed class MiniGameEventWheelModel
{
    /// <summary>Pieces that can be won only once, and were.</summary>
    [JsonProperty("I")] public List<int>? LuckyWheelCollectedIndices { get; set; }

    /// <summary>Spins since a pity piece was last won.</summary>
    [JsonProperty("LWSC")] public int LuckyWheelSpinsCount { get; set; }

    /// <summary>A spin whose reward was not collected yet.</summary>
    [JsonProperty("LR")] public string? LastLuckyWheelReward { get; set; }

    [JsonProperty("LE")] public string? LastLuckyWheelEventId { get; set; }
}
