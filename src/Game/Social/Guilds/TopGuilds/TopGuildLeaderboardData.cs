using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.Social;

/// <summary>One guild's line in the ranking.</summary>
public sealed class TopGuildLeaderboardData
{
    public const int NoRank = -1;

    [JsonProperty("owner_id")] public string OwnerId { get; set; } = "";

    /// <summary>The guild's name.</summary>
    [JsonProperty("username")] public string Username { get; set => field = StaffNames.Translate(value); } = "";

    [JsonProperty("rank")] public int Rank { get; set; }

    [JsonProperty("score")] public int Score { get; set; }

    [JsonProperty("update_time")] public long UpdateTime { get; set; }

    [JsonProperty("metadata")] public Dictionary<string, object?>? Metadata { get; set; }

    [JsonIgnore] public string Emblem => Metadata?.GetValueOrDefault("emblem") as string ?? "";

    [JsonIgnore] public bool Unranked => Rank == NoRank;

    internal static TopGuildLeaderboardData? Read(JToken? entry) =>
        entry is JObject { Count: > 0 } ? UntrustedJson.Read<TopGuildLeaderboardData>(entry.ToString()) : null;
}
