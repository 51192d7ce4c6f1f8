namespace Drovane.Services;

/// <summary>The player's account on the game server.</summary>
public partial interface INakamaService : IService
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
    Task<string?> CallRpc(string rpcId, IReadOnlyDictionary<string, object?> payload, bool encryptPayload = false, bool slowCall = false);

    /// <summary>The messages that wait on the server. Null until they were asked for.</summary>
    InboxSummaryModel? InboxSummaryModel => null;
}
