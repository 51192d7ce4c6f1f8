using System.Globalization;
using Drovane.Model;
using Nakama;
using Newtonsoft.Json.Linq;

namespace Drovane.Services;

public enum ReportPlayerTypes
{
    Player = 0,
    ChatMessage = 1,
    Guild = 2,
}

// Accounts, their names and public notes, and the small things that the server keeps for a player.
public sealed partial class NakamaService
{
    private const int MostNotifications = 100;

    private Task _lastNotesChange = Task.CompletedTask;
    private SocialLink? _link;

    /// <summary>Null after any failure.</summary>
    public async Task<IApiAccount?> GetAccountAsync()
    {
        try
        {
            var account = _client is null ? null : await Ask(static (client, session) => client.GetAccountAsync(session));
            return account?.User is null ? null : account;
        }
        catch (Exception error)
        {
            Log.Warning("An error has occured while retrieving account: " + error);
            return null;
        }
    }

    /// <summary>What everybody may know of a player. Null when there is none, and after any failure.</summary>
    public async Task<IApiUser?> GetUserAccount(string id)
    {
        try
        {
            return (await Ask((client, session) => client.GetUsersAsync(session, [id]))).Users.ToList() is [var user] ? user : null;
        }
        catch (Exception error)
        {
            Log.Warning($"An error has occured while retrieving user {id}: {error}");
            return null;
        }
    }

    public Task UpdateUserName(string? name) => _client is null || name is null
        ? Task.CompletedTask
        : Tell((client, session) => client.UpdateAccountAsync(session, username: null, displayName: name));

    public void EnsurePlayerNameSet(string? name)
    {
        if (Account?.User is { } user && name != (user.DisplayName ?? ""))
            UpdateUserName(name).WrapErrors();
    }

    public Task SaveMetadata(string json) => ChangeNotes(() => CallRpc("save_metadata", json));

    public Task EditMetadata(string path, IReadOnlyDictionary<string, object?>? value)
    {
        // Copied now: it may have to wait for its turn.
        var edit = new Dictionary<string, object?> { ["path"] = path, ["value"] = value?.ToDictionary() };
        return ChangeNotes(() => CallRpc("edit_metadata", edit));
    }

    public Task SetAttributionData(string? attributionId) => string.IsNullOrEmpty(attributionId)
        ? Task.CompletedTask
        : CallRpc("set_attribution_data", AttributionDeviceData.Describe(attributionId));

    public async Task UpdateInboxSummary()
    {
        if (await CallRpc<InboxSummaryModel>("inbox_get_messages_id") is not { } summary)
            return;

        summary.MessageIds?.RemoveAll(string.IsNullOrEmpty);
        InboxSummaryModel = summary;
    }

    public Task<IApiNotificationList> GetNotificationsAsync() =>
        Ask(static (client, session) => client.ListNotificationsAsync(session, MostNotifications));

    public Task DeleteNotificationsAsync(IReadOnlyCollection<string>? ids) =>
        ids is { Count: > 0 } ? Tell((client, session) => client.DeleteNotificationsAsync(session, ids)) : Task.CompletedTask;

    /// <summary>Replaces this player's earlier report about the same id.</summary>
    public Task ReportPlayerAsync(ReportPlayerTypes reportType, string playerId, string? playerName, string? guildId, string? reason,
        string? moreInfo, IReadOnlyDictionary<string, string?>? additionalInfo = null)
    {
        var report = new JObject
        {
            ["type"] = reportType.ToString(),
            ["reason"] = reason ?? "",
            ["player_name"] = playerName ?? "",
            ["guild"] = guildId ?? "",
            ["more_info"] = (moreInfo ?? "").Replace('\t', ' ').Replace('\n', ' ').Replace('\r', ' '),
        };
        foreach (var (name, value) in additionalInfo ?? Enumerable.Empty<KeyValuePair<string, string?>>())
            report[name] = value ?? "";
        var written = DataStorageHelpers.Describe("report", playerId, JsonSerialization.SerializeObject(report));
        return Ask((client, session) => client.WriteStorageObjectsAsync(session, [written]));
    }

    /// <summary>Takes over the country that the server has noted for the player, if it has.</summary>
    public async Task UpdateLocationData(PlayerModel player)
    {
        try
        {
            if (await DataStorageHelpers.LoadDataAsync("PlayerData", "Location", UserId) is not { } stored)
                S.Log.Info("No location data");
            else
                MainResponse.Parse(stored)?.CopyTo(player);
        }
        catch (Exception error)
        {
            S.Log.Error("UpdateLocationData exception: " + error);
        }
    }

    public void OnSocialLoginFailed() => SocialResponseReceived = true;

    public void OnSocialLoginSuccess()
    {
        SocialResponseReceived = true;
        LinkSocial().WrapErrors();
    }

    /// <summary>Ties the account to the key card that is signed in, or moves this device to the account that has it.</summary>
    public Task LinkSocial()
    {
        _link = SocialLink.OfSignIn(this);
        return _link?.LinkAsync() ?? Task.CompletedTask;
    }

    /// <summary>False once the player has signed out again, or in anew.</summary>
    internal bool IsWanted(SocialLink link) => link == _link && KeyCardSignIn.IsSignedIn;

    /// <summary>Takes the key card off the account. False after any failure.</summary>
    public Task<bool> UnlinkGoogleAsync() => SocialLink.OfSignIn(this)?.UnlinkAsync() ?? Task.FromResult(false);

    /// <summary>Prepares a mail to support about an account that couldn't be linked.</summary>
    public static void OnErrorFeedback(string userId, string? displayName)
    {
        var subject = EscapeUrl("Player Support - " + Time.Clock.UtcNow.ToString(CultureInfo.CurrentCulture));
        var body = EscapeUrl($"\n\n{Machine.Model}\nPlayer {userId} / {displayName} / {PublicDeviceId}\n");
        Machine.Open($"mailto:{GameConfig.SupportMail}?subject={subject}&body={body}");
    }

    public static string EscapeUrl(string text) => Uri.EscapeDataString(text);

    // One after the other, or an older value could arrive last and win.
    private Task ChangeNotes(Func<Task> change)
    {
        return _lastNotesChange = After(_lastNotesChange);

        async Task After(Task earlier)
        {
            await Task.WhenAny(earlier);
            await change();
        }
    }
}
