using Drovane.Services;

namespace Drovane.Model.Persistence;

// Another device has played this account since this one has last looked.
public sealed partial class PlayerModelManagerNakama
{
    private bool _isAsking;
    private bool _isExternalCopySeen;
    private long? _replacedVersion;

    /// <summary>
    /// The player goes on with the game on this device. It replaces the server's copy, and counts as the newer one from now on.
    /// </summary>
    public void KeepLocalGame(long serverVersion)
    {
        var player = PlayerModel!;
        // By so much that no other device takes it for its own game after a mere look.
        player.CommandCount = Math.Max(player.CommandCount, serverVersion + KnownCopies.CommandsOfALook + 1);
        _replacedVersion = serverVersion;
        _isExternalCopySeen = true;
        IsUploadsPrevented = false;
        Save(isCritical: true);
    }

    /// <summary>The player goes on with the server's copy, which the next start takes over.</summary>
    public async Task TakeServerCopyAsync(PlayerModel serverCopy, string backupOrigin)
    {
        IsUploadsPrevented = true;
        var player = PlayerModel!;
        if (!await UploadBackup(player, backupOrigin))
            Log.Warning($"PlayerModelManagerNakama: {backupOrigin} failed");
        // The next start takes the game with more commands behind it.
        player.CommandCount = 0;
        KnownCopies.Forget();
        if (serverCopy.GameDataId != player.GameDataId)
            S.Analytics.Change().GameDataId(serverCopy.GameDataId).Send();
        IncrementRestoredCount = true;
        Save();
        S.PlayerPrefs.SetString("GameDataId", serverCopy.GameDataId);
        S.PlayerPrefs.Save();
        S.ReloadManager?.ReloadGame();
    }

    /// <summary>A game that was left open, or began without the server, must not undo what another device has played.</summary>
    private async Task<bool> MayReplaceServerCopy(PlayerModel player)
    {
        if ((Time.Clock.UtcNow - _lastSent).Duration() < TimeOfTrust)
            return true;

        var (version, isExternallyModified) = await GetServerVersion();
        var isMarked = isExternallyModified && !_isExternalCopySeen;
        var isNothingNew = version <= player.CommandCount && (KnownCopies.AreNone || KnownCopies.IsALook(version));
        if (!isMarked && (version == -1 || version == _replacedVersion || KnownCopies.Has(version) || isNothingNew))
        {
            KnownCopies.Settle(version);
            return true;
        }

        var isNewer = isMarked || (version > player.CommandCount && !KnownCopies.ArePlayedOn(player.CommandCount)
            && !KnownCopies.IsDeclined(version));
        Log.Warning($"PlayerModelManagerNakama: another device has played {version} commands, this one {player.CommandCount}");
        SettleAsync(isNewer ? DeviceAlreadyPlayingHelper.ShowErrorAndReloadAsync : () => LetPlayerChoose(version)).WrapErrors();
        return false;
    }

    // Nothing is sent meanwhile, and a question that came to nothing is asked again.
    private async Task SettleAsync(Func<Task> ask)
    {
        _isAsking = true;
        try
        {
            await ask();
        }
        finally
        {
            _isAsking = false;
        }
    }

    // Both have played on since they last agreed, and only the player knows which game is worth more.
    private async Task LetPlayerChoose(long version)
    {
        var found = await LoadServerCopy() is { } json ? await ParseOrSetAside(json) : null;
        if (found is not null && !KnownCopies.IsDeclined(version) && ServiceLocator.Get<IAccountChoice>() is { } choice
            && await choice.AskToRestoreAsync(found, freshGame: false))
        {
            await TakeServerCopyAsync(found, "BackupBeforeTakingServerCopy");
            return;
        }

        // If the server can't be reached now, or the game is closed, the answer still counts at the next try.
        KnownCopies.Decline(version);
        if (await GetServerVersion() is var (latest, _) && latest != version)
            // The other device has played on while this player was thinking.
            await LetPlayerChoose(latest);
        else if (found is null || await UploadBackup(found, "BackupBeforeKeepingLocalGame"))
            KeepLocalGame(version);
    }
}
