namespace Drovane.Services;

/// <summary>What the player's model needs of his account on the game server. <see cref="NakamaService"/> has the rest.</summary>
public interface INakamaService : IService
{
    /// <summary>Empty before the first sign-in.</summary>
    string UserId { get; }

    string? SocialId { get; }

    /// <summary>The server has told its time, so the model clock is right.</summary>
    bool ServerClockReceived { get; }

    /// <summary>The account's public notes, a JSON object. Null until the account is known.</summary>
    string? Metadata { get; }

    /// <summary>Writes one entry of the public notes.</summary>
    Task EditMetadata(string path, IReadOnlyDictionary<string, object?> value);

    /// <summary>Replaces all public notes.</summary>
    Task SaveMetadata(string json);

    Task UpdateUserName(string name);

    /// <summary>Calls a function of the server. Null when it gave no answer.</summary>
    Task<string?> CallRpc(string rpcId, IReadOnlyDictionary<string, object?> payload, bool encryptPayload = true, bool slowCall = false);

    /// <summary>The messages that wait on the server. Null until they were asked for.</summary>
    InboxSummaryModel? InboxSummaryModel => null;

    /// <summary>The last answer about devices. Null before the first.</summary>
    StartSessionData? StartSessionData => null;

    /// <summary>Asks whether somebody plays with this account elsewhere.</summary>
    Task<StartSessionData> IsDeviceAlreadyPlayingAsync();

    /// <summary>Lets another device play while this one rests.</summary>
    Task LogoutDevice();
}
