using Drovane.Model;
using Drovane.Model.Commands;
using Nakama;

namespace Drovane.Social;

/// <summary>
/// The player's guild and all that is done with guilds. An operation logs its own failure and gives null, false or
/// one of <see cref="GuildErrors"/>; one that answers with a text gives null when all went well.
/// </summary>
public interface IGuildsService : IService
{
    int MaxMembers { get; }

    /// <summary>The last look for the player's guild failed, so a missing guild means nothing.</summary>
    bool PlayerGuildLoadingHadError { get; set; }

    /// <summary>Null for a player without a guild.</summary>
    IGuild? PlayerGuild { get; set; }

    GuildSharedChestsManager SharedChestsManager { get; }

    CurrencyType CreateGuildCurrencyType { get; }

    int CreateGuildPrice { get; }

    /// <summary>The caller pays afterwards, with <see cref="CreateGuildCommand"/>.</summary>
    Task<(IGuild? Guild, ModelCommandErrorType Result)> CreateGuildAsync(string name, string desc, GuildType guildType, string avatarUrl,
        string region, int minPower);

    Task<bool> DeleteGuildAsync(IGuild guild);

    Task<IApiGroup?> UpdateGuildInfoAsync(IGuild guild, string name, string description, string avatarUrl, GuildType guildType,
        int minPower, string region);

    /// <summary>Joins an open guild, which becomes the <see cref="PlayerGuild"/>, or asks a closed one.</summary>
    Task<(IGuild? Guild, string? Error)> JoinGuildAsync(IGuild guild);

    /// <summary>The last super admin hands the guild over; the last member takes it along.</summary>
    Task<bool> LeaveGuildAsync(IGuild guild);

    Task<string?> CancelJoinRequest(IGuild guild);

    Task<string?> AcceptJoinRequestAsync(IGuild guild, IGuildPlayer player);

    Task<string?> DenyJoinRequestAsync(IGuild guild, IGuildPlayer player);

    Task<string?> DenyAllJoinRequestsAsync(IGuild guild);

    Task<bool> KickUserAsync(IGuildPlayer targetPlayer, IGuild guild);

    Task<bool> PromoteUserAsync(IGuildPlayer promotedPlayer, IGuild guild);

    Task<bool> DemoteUserAsync(IGuildPlayer demotedPlayer, IGuild guild);

    /// <summary>Members and those who ask, the strongest first.</summary>
    Task<List<IGuildPlayer>?> GetGuildUsersAsync(IGuild guild);

    /// <summary>The weakest first.</summary>
    Task<List<IGuildPlayer>?> GetAllJoinRequestsAsync(IGuild guild);

    /// <summary>Loads <see cref="PlayerGuild"/> anew, with its members.</summary>
    Task<IGuild?> InitPlayerGuildAsync();

    /// <summary>The player's own guild as the server has it now.</summary>
    Task<IGuild?> GetUserGuildAsync();

    Task<IGuild?> GetUserGuildAsync(string userId);

    Task<IGuild?> GetGuildAsync(string guildId);

    /// <summary>Refreshes <see cref="PlayerGuild"/> and its members in place.</summary>
    Task GetUpdatedPlayerGuildAsync();

    Task<List<IGuild>?> SearchGuilds(string? nameFilter, int perPageLimit, string? cursor);

    Task<GuildSearchResult?> SearchGuilds(GuildSearchParameters searchParameters);

    /// <summary>Writes what the guild sees of the player: power, activity, his pass and, if given, his heroes.</summary>
    Task UpdateFullMetadataAsync(IGuild? guild = null, bool updatePowerActivity = true,
        IReadOnlyDictionary<string, object?>? characters = null, bool joiningGuild = false, string? playerLeavingId = null);

    /// <summary>Sets one of <see cref="GuildConstants"/> on the server. The caller changes his own copy.</summary>
    Task EditMetadataAsync(string path, object? data);

    Task<IGuild?> PlayerHasSwitchedIdAsync(string newPlayerId, string oldPlayerId);

    /// <summary>A gift, a reward, a request or a message waits. Without asking the server it is complete at once.</summary>
    Task<bool> HasMainMenuNotifications(bool updateDataFromServer);

    /// <summary>Posts news about the player to the guild's chat. Silent for a player without a guild.</summary>
    void SendChatMessage(int type, string? param1 = null, string? param2 = null);

    /// <summary>Leaves a gift for all members.</summary>
    void CreateGift(string giftType, string? message);

    /// <summary>Hands out what the player has given and the server hasn't taken yet.</summary>
    Task SendGiftsAsync();

    void ResetHasUnreadMessages();

    /// <summary>-1 for none.</summary>
    Task<int> GetTopGuildsRank();

    /// <param name="cycleEndTime">In seconds; 0 for the running cycle.</param>
    /// <returns>The guild's own entry is given apart only when it is not in the ranking.</returns>
    Task<(List<TopGuildLeaderboardData>? Ranking, TopGuildLeaderboardData? Own)> GetTopGuildsRanking(long cycleEndTime);

    Task<TopGuildLeaderboardData?> GetTopGuildsGuildInfo(long cycleEndTime);
}

/// <summary>Why something could not be done. The server adds "JoinFull" and "JoinGuildStateChanged".</summary>
public static class GuildErrors
{
    public const string Error = "Error";
    public const string WebException = "ErrorWebException";
    public const string AlreadyAccepted = "AcceptRequestAlreadyAccepted";
    public const string NoRequest = "AcceptRequestNotExist";
    public const string AlreadyMember = "CancelRequestAlreadyMember";
}
