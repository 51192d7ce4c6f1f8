using System.Globalization;
using Newtonsoft.Json.Linq;
using Request = System.Collections.Generic.Dictionary<string, object?>;

namespace Drovane.Social;

// Other guilds: the search and the ranking.
public sealed partial class NakamaGuildsService
{
    public async Task<List<IGuild>?> SearchGuilds(string? nameFilter, int perPageLimit, string? cursor)
    {
        var page = await Server.Ask((client, session) => client.ListGroupsAsync(session, nameFilter, perPageLimit, cursor));
        return [.. page.Groups.Select(group => new GuildNakama(group))];
    }

    public async Task<GuildSearchResult?> SearchGuilds(GuildSearchParameters searchParameters)
    {
        var page = await FindPage(searchParameters);
        if (page is null || searchParameters.NameFilter?.Trim('%') is not { Length: > 0 } wanted)
            return page;

        // The staff's guilds have English names there, and are to be found by those that the player reads.
        var staff = (await FindPage(searchParameters with { NameFilter = StaffNames.Mark, NextRegionPage = 0 }))?.Guilds ?? [];
        var isFirst = searchParameters.NextRegionPage == 0;
        return page with
        {
            Guilds = [.. page.Guilds.ExceptBy(staff.Select(guild => guild.Id), guild => guild.Id),
                .. staff.Where(guild => isFirst && guild.Name.Contains(wanted, StringComparison.CurrentCultureIgnoreCase))],
        };
    }

    private async Task<GuildSearchResult?> FindPage(GuildSearchParameters searchParameters)
    {
        try
        {
            return await Server.CallRpc<JObject>("search_guilds", RequestOf(searchParameters)) is not { Count: > 0 } reply ? null : new(
                [.. (JsonSerialization.DeserializeObject<JToken>((string)reply["guilds"]!) as JArray
                    ?? []).Select(ReadFound).OfType<IGuild>()],
                (bool)reply["allGuildsFound"]!, (int)reply["nextRegionPage"]!, (int)reply["nextRegionIntPage"]!);
        }
        catch (Exception error)
        {
            S.Log.Error("SearchGuilds rpc " + error);
            return null;
        }
    }

    public async Task<int> GetTopGuildsRank() => PlayerGuild is { } guild
        && int.TryParse(await Server.CallRpc("topGuilds_GetRank", new Request { ["guildId"] = guild.Id }), CultureInfo.InvariantCulture,
            out var rank)
            ? rank
            : TopGuildLeaderboardData.NoRank;

    public async Task<(List<TopGuildLeaderboardData>? Ranking, TopGuildLeaderboardData? Own)> GetTopGuildsRanking(long cycleEndTime)
    {
        var reply = PlayerGuild is not { } guild ? null : await Server.CallRpc<JObject>("topGuilds_GetRanking",
            new Request { ["guildId"] = guild.Id, ["limit"] = PageSize, ["overrideExpiry"] = cycleEndTime });
        return ((reply?["ranking"] as JArray)?.Select(TopGuildLeaderboardData.Read).OfType<TopGuildLeaderboardData>().ToList(),
            TopGuildLeaderboardData.Read(reply?["playerGuildOutOfRanking"]));
    }

    public async Task<TopGuildLeaderboardData?> GetTopGuildsGuildInfo(long cycleEndTime)
    {
        var reply = PlayerGuild is not { } guild ? null
            : await Server.CallRpc("topGuilds_GetGuildInfo", new Request { ["guildId"] = guild.Id, ["overrideExpiry"] = cycleEndTime });
        return reply == "unranked"
            ? new() { Rank = TopGuildLeaderboardData.NoRank }
            : TopGuildLeaderboardData.Read(UntrustedJson.Read<JObject>(reply));
    }

    private static GuildNakama? ReadFound(JToken found)
    {
        try
        {
            return GuildNakama.Read(found);
        }
        catch (Exception error) when (error is ArgumentException or FormatException or InvalidOperationException or OverflowException)
        {
            S.Log.Error("guild broken in search: " + (found as JObject)?["id"]);
            return null;
        }
    }

    private Request RequestOf(GuildSearchParameters search) => new()
    {
        ["name"] = search.NameFilter,
        ["showFull"] = search.ShowFull ? "true" : "false",
        ["showClose"] = search.ShowClose ? "true" : "false",
        ["minPlayers"] = search.MinPlayers,
        ["maxPlayers"] = search.ShowFull ? 0 : MaxMembers - 1,
        ["minPower"] = search.MinPower,
        ["levelRequired"] = search.LevelRequired,
        ["lastScore"] = search.LastScore,
        ["region"] = search.Region,
        ["nextRegionPage"] = search.NextRegionPage,
        ["nextRegionIntPage"] = search.NextRegionIntPage,
        ["playerCountry"] = S.PlayerModel.CountryCode,
        ["playerPower"] = S.PlayerModel.PlayerLevelModel.Level,
    };
}
