using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>What a member gets for their own part in a guild event.</summary>
public sealed class GuildActivityPlayerRewardData
{
    [JsonProperty("EI"), ValidateExists("LiveEvents")] public string EventId { get; set; } = "";
    [JsonProperty("I"), ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("T")] public long Target { get; set; }
    [JsonProperty("RC"), ValidateReward] public string Reward { get; set; } = "";
}

/// <summary>A part of which guild emblems are made.</summary>
public sealed class GuildEmblemData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("T")] public GuildEmblemComponentType Type { get; set; }
}
