namespace Drovane.Social;

/// <summary>What a player looks for. The two cursors are 0 for the first page, and then come from the last result.</summary>
public record struct GuildSearchParameters(string? NameFilter, int LevelRequired, int MinPlayers, int MinPower, int LastScore,
    bool ShowFull, bool ShowClose, string? Region, int NextRegionPage, int NextRegionIntPage);

/// <summary>One page. Its guilds come without their members' heroes and their chests.</summary>
public sealed record GuildSearchResult(List<IGuild> Guilds, bool AllGuildFound, int NextRegionPage, int NextRegionIntPage);
