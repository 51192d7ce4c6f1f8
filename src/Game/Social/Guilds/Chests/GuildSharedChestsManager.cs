using System.Globalization;
using Drovane.Model.LiveOps;
using Request = System.Collections.Generic.Dictionary<string, object?>;

namespace Drovane.Social;

/// <summary>Tells the server of the player's points in the guild's chest, and that he has collected it.</summary>
public sealed class GuildSharedChestsManager
{
    public const long NoScore = -1;

    public static Request GetScoreParam(IGuild guild, string chestId, long score, long startDate, long endDate, string? eventId = null,
        string? characterId = null, string? skin = null) => new Request
        {
            ["guildId"] = guild.Id, ["chestId"] = chestId, ["startDate"] = startDate, ["score"] = score, ["endDate"] = endDate,
            ["eventId"] = eventId, ["characterId"] = characterId, ["skin"] = skin,
        }.Where(entry => entry.Value is not null).ToDictionary();

    /// <summary>Adds the points of one run, and gives the player's total.</summary>
    public Task<long> SetScoreAsync(IGuild guild, string chestId, long score, long startDate, long endDate, string? eventId,
        string? characterId, string? skin) =>
        AskForScore("guild_record_score_for_chest", GetScoreParam(guild, chestId, score, startDate, endDate, eventId, characterId, skin));

    /// <summary>Sends the total again, for runs that the server never heard of. What it no longer takes is lost here too.</summary>
    public async Task UpdateScoreAsync(IGuild guild, LiveEventModel liveEventModel)
    {
        var sent = liveEventModel.Score;
        var request = GetScoreParam(guild, liveEventModel.Id, sent, liveEventModel.StartTime, liveEventModel.GetEndTime());
        request["eventScores"] = liveEventModel.TitanEventScores;
        if (await AskForScore("guild_update_total_score_for_chest", request) is not (>= 0 and var accepted))
            return;

        guild.Metadata.GetChest(liveEventModel.Id, liveEventModel.StartTime)?.SetLocalPlayerScore(accepted);
        if (accepted < sent)
            liveEventModel.Score = accepted;
    }

    public async Task<bool> CollectAsync(string guildId, string chestId, long startDate, int chestLevel) =>
        NakamaGuildsService.IsApiCallSuccess(await NakamaGuildsService.Server.CallRpc("guild_collect_chest",
            new Request { ["guildId"] = guildId, ["chestId"] = chestId, ["startDate"] = startDate, ["chestLevel"] = chestLevel }));

    private static async Task<long> AskForScore(string function, Request request) =>
        long.TryParse(await NakamaGuildsService.Server.CallRpc(function, request), CultureInfo.InvariantCulture, out var score)
            ? score
            : NoScore;
}
