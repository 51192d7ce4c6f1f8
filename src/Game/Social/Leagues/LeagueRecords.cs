using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.Social;

/// <summary>A league's entry in the account's public notes.</summary>
public sealed class LeagueEntry
{
    public int? Division { get; set; }

    public int? CycleId { get; set; }

    public string? TournamentId { get; set; }

    public List<long>? PastScores { get; set; }

    public Dictionary<string, object?> ToNote() => new Dictionary<string, object?>
    {
        ["division"] = Division, ["cycleId"] = CycleId, ["tournamentId"] = TournamentId, ["pastScores"] = PastScores,
    }.Where(pair => pair.Value is not null).ToDictionary();
}

/// <summary>
/// One row of a ranking. Name and badge come from another player: show them as plain text, look them up in our own tables.
/// </summary>
public sealed record LeagueRecord(string OwnerId, string Username, long Score, long UpdateTime = 0)
{
    /// <summary>As the server says it.</summary>
    public string GivenName { get; init; } = "";

    /// <summary>Translated when first shown, since rankings are read off the main thread.</summary>
    public string Name => field ??= StaffNames.Translate(GivenName);

    public string? Badge { get; init; }

    public int BadgeNumber { get; init; }

    /// <summary>One of the hotel's staff, who fill the seats that no player has taken.</summary>
    public bool IsResident => OwnerId.StartsWith("staff:", StringComparison.Ordinal);

    /// <summary>A row that can't be read is left out, and costs no other.</summary>
    internal static List<LeagueRecord> ReadAll(JToken? rows) => rows is JArray list ? [.. list.Select(Read).OfType<LeagueRecord>()] : [];

    private static LeagueRecord? Read(JToken token)
    {
        if (LeagueJson.Read<Row>(token) is not { OwnerId: { } owner } row)
            return null;

        var shown = LeagueJson.Read<Shown>(row.Metadata is { Type: JTokenType.String } text ? LeagueJson.Parse((string?)text) : null);
        return new LeagueRecord(owner, row.Username ?? "", row.Score, row.UpdateTime)
        {
            GivenName = (shown is null ? row.Username : shown.Name) ?? "",
            Badge = shown?.Badge,
            BadgeNumber = shown?.BadgeNumber ?? 0,
        };
    }

    private sealed record Row([JsonProperty("owner_id")] string? OwnerId, string? Username, long Score,
        [JsonProperty("update_time")] long UpdateTime, JToken? Metadata);

    private sealed record Shown(string? Name, string? Badge, [JsonProperty("badge_number")] int BadgeNumber);
}

/// <summary>Reads what the server says. Anything malformed is null.</summary>
internal static class LeagueJson
{
    public static JObject? Parse(string? text)
    {
        try
        {
            using var reader = new JsonTextReader(new StringReader(text ?? "")) { DateParseHandling = DateParseHandling.None };
            return JToken.ReadFrom(reader) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static T? Read<T>(JToken? token) where T : class
    {
        try
        {
            return (token as JObject)?.ToObject<T>(new JsonSerializer { ContractResolver = QuickStartResolver.Plain });
        }
        catch (Exception error) when (error is JsonException or OverflowException or FormatException or ArgumentException)
        {
            return null;
        }
    }
}
