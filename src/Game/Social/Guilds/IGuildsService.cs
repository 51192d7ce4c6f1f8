using Drovane.Model.LiveOps;

namespace Drovane.Social;

/// <summary>The player's guild and all that is done with guilds.</summary>
public partial interface IGuildsService : IService
{
    /// <summary>Null for a player without a guild.</summary>
    IGuild? PlayerGuild { get; }

    /// <summary>Writes what the guild sees of the player: power, activity and, if given, heroes.</summary>
    Task UpdateFullMetadataAsync(IGuild? guild = null, bool updatePowerActivity = true,
        IReadOnlyDictionary<string, object?>? characters = null, bool joiningGuild = false, string? playerLeavingId = null);

    Task<IGuild?> GetUserGuildAsync(string userId);

    Task<bool> LeaveGuildAsync(IGuild guild);

    /// <summary>Posts news about the player to the guild's chat. Silent for a player without a guild.</summary>
    void SendChatMessage(int type, string? param1 = null, string? param2 = null);

    /// <summary>Adds the player's score to a chest that the guild fills together.</summary>
    Task AddChestScoreAsync(IGuild guild, string chestId, long score, long startTime, long endTime, string eventId, string? characterId, string? skin);

    /// <summary>Shows the player's whole share at once, before the server has answered.</summary>
    void SetLocalPlayerChestScore(string chestId, long startTime, long endTime, long score);

    /// <summary>Leaves a gift for all members.</summary>
    void CreateGift(string giftType, string? message) { }
}

/// <summary>A guild.</summary>
public partial interface IGuild
{
    string Id { get; }

    string Name { get; }

    /// <summary>What the guild knows of a member's pass in this season.</summary>
    SeasonalPassPaidState GetSeasonalPassPaidState(string userId) => SeasonalPassPaidState.NotPaid;

    /// <summary>Tells at once what the server will tell later.</summary>
    void PlayerBoughtSeasonalPass(string userId, int season, SeasonalPassPaidState state) { }
}
