/*
 * Builds the events about start-up, linked accounts, player names and the tracking prompt. A
 * method adds its name part and its own parameters to the one event held by the shared builder and
 * returns that builder, so nothing goes out until the caller ends the chain with Send. A verb
 * called earlier comes first in the name: Start().Game(1200).Send() reports "start_game".
 */
namespace Drovane.Services;

// A device id in here is always the public one, never the secret that signs in.
public sealed partial class Analytics
{
    public Analytics Game(long loadingTimeMs) => AppendEventPart("game")
        .AddParameter("loading_time", loadingTimeMs)
        .AddParameter("device_id", Machine.DeviceId)
        .AddParameter("device_model", DeviceFacts.Model)
        .AddParameter("install_source", "unknown")
        .AddParameter("install_mode", "Unknown");

    /// <summary>
    /// Without S.Nakama or a user id in it, nakama_id goes out as empty text, while a null
    /// playerServiceId still takes up a parameter.
    /// </summary>
    public Analytics Connect(string service, string? playerServiceId = null) => AppendEventPart("connect")
        .AddParameter("service", service)
        .AddParameter("playerServiceId", playerServiceId)
        .AddParameter("nakama_id", S.Nakama?.UserId ?? "");

    public Analytics UnlinkAccount(string? userId, string? displayName, string? deviceId) => AppendEventPart("unlink_account")
        .AddParameter("user_id", userId)
        .AddParameter("display_name", displayName)
        .AddParameter("device_id", deviceId);

    public Analytics RelinkAccount(string? previousUserId, string? userId, string? deviceId) => AppendEventPart("relink_account")
        .AddParameter("user_id", userId)
        .AddParameter("previous_user_id", previousUserId)
        .AddParameter("device_id", deviceId);

    public Analytics SocialId(string? userId, string? socialId) =>
        AppendEventPart("social_id").AddParameter("user_id", userId).AddParameter("social_id", socialId);

    /// <summary>
    /// A random name is reported without its text, so a missing name parameter marks a random one.
    /// </summary>
    public Analytics PlayerName(string? name, bool isRandomName) =>
        isRandomName ? AppendEventPart("player_name") : AppendEventPart("player_name").AddParameter("name", name);

    public Analytics AppTracking(string? origin, string? result, string? actionDetail) =>
        AppendEventPart("att_prompt_status").AddTracking(origin, result, actionDetail);

    public Analytics AppTrackingResult(string? origin, string? result, string? actionDetail) =>
        AppendEventPart("att_response_status").AddTracking(origin, result, actionDetail);

    /// <summary>
    /// Shares "result" with AddReport and LeagueResult, and "action_detail1" with AddActions.
    /// Chained in one event, the first value stays and an error is logged.
    /// </summary>
    private Analytics AddTracking(string? origin, string? result, string? actionDetail) =>
        AddParameter("origin", origin).AddParameter("result", result).AddParameter("action_detail1", actionDetail);
}
