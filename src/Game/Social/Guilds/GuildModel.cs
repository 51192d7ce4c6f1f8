using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>What the player did in the guild.</summary>
public sealed partial class GuildModel
{
    /// <summary>The last chat message read.</summary>
    [JsonProperty("LM")] public string? LastMessageId { get; set; }

    public GuildGiftsModel GiftsModel { get; set; } = new();

    public long LastTimeAskedEnergy { get; set; }

    /// <summary>Starts of the shared chests the player collected, by chest.</summary>
    [JsonProperty("C")] public Dictionary<string, List<long>> CollectedChests { get; set; } = [];

    [JsonProperty("PR")] public GuildActivityPlayerRewards ActivityPlayerRewards { get; set; } = new();
}

/// <summary>Rewards of the current titan event the player collected.</summary>
public sealed partial class GuildActivityPlayerRewards
{
    public List<string> Collected { get; set; } = [];
}
