namespace Drovane.Model.Persistence;

/// <summary>
/// Keeps the player on this device and on the game server. The model with more commands behind it is the newer one.
/// Nothing is sent before the server's copy has been looked at: a new device must not overwrite an old account.
/// </summary>
public sealed partial class PlayerModelManagerNakama : PlayerModelManagerOffline
{
    private const int ModelHistoryMax = 9;

    private PlayerModel? _modelFound;

    public PlayerModelManagerNakama(string fileName) : base(fileName)
    {
        IsOnline = CanReachServer;
        RunTimer().WrapErrors();
    }

    /// <summary>The server could be reached when the game began.</summary>
    public bool IsOnline { get; set; }

    /// <summary>Nothing may be sent: the account is being replaced, or a newer version of the game wrote the server's copy.</summary>
    public bool IsUploadsPrevented
    {
        get;
        set
        {
            field = value;
            _lastSent = default;
        }
    }

    /// <summary>A newer version of the game has played on, so this one must be updated first.</summary>
    public bool IsClientVersionOutdated { get; set; }

    /// <summary>The model that is loaded next counts as restored.</summary>
    public bool IncrementRestoredCount { get; set; }

    private static bool CanReachServer =>
        S.Nakama is not null && S.DataStorage is not null && S.InternetReachability is { IsInternetConfirmed: true };

    public override void Save(bool isCritical = false)
    {
        if (PlayerModel is { } player && S.Nakama is { } nakama)
        {
            RememberAccount(player, nakama.UserId.ToLowerInvariant());
            player.SocialId ??= nakama.SocialId;
        }

        base.Save(isCritical);
    }

    public override void Reload()
    {
        base.Reload();
        IsOnline = CanReachServer;
        _modelFound = null;
        _replacedVersion = null;
        (_isDirty, _isAsking, _isExternalCopySeen) = (false, false, false);
    }

    public override void Destroy()
    {
        base.Destroy();
        _isTimerRunning = false;
    }

    /// <summary>The player as the server has it; null when it has none.</summary>
    public static async Task<PlayerModel?> DownloadFullPlayerModel(Services.IDataStorage storage, string userId) =>
        await ModelBlobs.LoadCurrent(storage, userId) is { } json ? Parse(json) : null;

    private static void RememberAccount(PlayerModel player, string userId)
    {
        var history = player.ModelIdHistory;
        if (userId == "" || history.FirstOrDefault() == userId)
            return;

        history.Insert(0, userId);
        if (history.Count > ModelHistoryMax)
            history.RemoveAt(ModelHistoryMax);
    }
}
