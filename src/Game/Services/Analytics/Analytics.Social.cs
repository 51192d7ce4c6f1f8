/*
 * Builds the events about leagues, scores, guilds, chat and the titan chest. Guild actions aimed
 * at another player go through AddTarget, so that player's id has one parameter name in all of
 * them. As elsewhere in this builder, the calls only collect, and a verb put first completes the
 * name: Accept().JoinRequest(id).Send() reports "accept_joinrequest".
 */
using Drovane.Social;

namespace Drovane.Services;

public sealed partial class Analytics
{
    /// <summary>Divisions count from 0 in the game and from 1 in reports.</summary>
    public Analytics League(League league, int currentDivision, int rank) => AppendEventPart("league")
        .AddParameter("league_id", league.Id)
        .AddParameter("division", currentDivision + 1)
        .AddParameter("rank", rank)
        .AddParameter("leaderboard_id", league.CurrentCycleData?.Id ?? 0)
        .AddParameter("start_timestamp", league.GetCurrentCycleStartIsoTime())
        .AddParameter("duration", league.CurrentCycleData?.Duration ?? "");

    /// <summary>
    /// Adds a parameter but no name part, so it belongs on a chain that has one:
    /// End().League(league, 0, 5).LeagueResult(result) stays "end_league" and reports division 1.
    /// </summary>
    public Analytics LeagueResult(LeagueResult result) => AddParameter("result", result.ToString().ToLowerInvariant());

    public Analytics Score(long score) => AppendEventPart("score").AddParameter("score", score);

    /// <summary>
    /// A null guild still sends the three parameters, with null values.
    /// </summary>
    public Analytics Guild(IGuild? guild) => AppendEventPart("guild")
        .AddParameter("guild_id", guild?.Id)
        .AddParameter("guild_name", guild?.Name)
        .AddParameter("guild_power", guild?.Power);

    public Analytics JoinRequest(string? playerId) => AppendEventPart("joinrequest").AddTarget(playerId);

    public Analytics AllJoinRequest(int numberDenied) => AppendEventPart("alljoinrequest").AddParameter("number_denied", numberDenied);

    public Analytics SendChatMessage(string? messageId) => AppendEventPart("send_chat_message").AddParameter("message_id", messageId);

    public Analytics Kick(string? playerId) => AppendEventPart("kick").AddTarget(playerId);

    public Analytics Promote(string? playerId) => AppendEventPart("promote").AddTarget(playerId);

    public Analytics PromoteSuperAdmin(string? playerId) => AppendEventPart("promote_super_admin").AddTarget(playerId);

    public Analytics Demote(string? playerId) => AppendEventPart("demote").AddTarget(playerId);

    public Analytics CollectTitanChest(int? currentLevel, long? totalScore) =>
        AppendEventPart("collect_titan_chest").AddParameter("chest_level", currentLevel).AddParameter("chest_score", totalScore);

    /// <summary>
    /// Call it once per event, since a second target would be dropped with an error.
    /// </summary>
    private Analytics AddTarget(string? playerId) => AddParameter("target_player_id", playerId);
}
