/*
 * Collects three possible reasons for a lock and reduces them to IsLocked and LockText. Each
 * setter stores its reason and calls UpdateStatus, which picks the first that applies. The result
 * is a snapshot: when the player's level changes, UpdateStatus must be called again.
 */
namespace Drovane.Views;

/// <summary>
/// Whether something is locked, and the first of its reasons: at its maximum, a reason of the caller's, the player's level.
/// </summary>
public sealed class LockPanelGeneric
{
    public bool IsLocked { get; private set; }

    public string LockText { get; private set; } = "";

    public int RequiredPlayerLevel { get; private set; }

    public string LockedByPlayerLevelInfo { get; private set; } = "";

    public bool IsMaxedOut { get; private set; }

    public string MaxedOut { get; private set; } = "";

    public bool IsLockedCondition1 { get; private set; }

    public string IsLockedConditionText1 { get; private set; } = "";

    /// <summary>
    /// Worked out at each read, so it can differ from IsLocked until the next UpdateStatus. A
    /// required level below 1 never locks.
    /// </summary>
    public bool IsLockedByPlayerLevel => RequiredPlayerLevel >= 1 && S.PlayerModel.PlayerLevelModel.Level < RequiredPlayerLevel;

    public void SetRequiredPlayerLevel(int level, string? infoMessageTextId = null)
    {
        RequiredPlayerLevel = level;
        LockedByPlayerLevelInfo = Texts.Get(infoMessageTextId ?? "LockPanelGeneric{Level}", level);
        UpdateStatus();
    }

    public void SetMaxedOut(bool maxedOut, string infoMessageTextId)
    {
        (IsMaxedOut, MaxedOut) = (maxedOut, Texts.Get(infoMessageTextId));
        UpdateStatus();
    }

    /// <summary>
    /// Takes the finished text, whereas the other two setters take a text id and look it up.
    /// </summary>
    public void SetIsLockedCondition1(bool isLocked, string infoMessageText)
    {
        (IsLockedCondition1, IsLockedConditionText1) = (isLocked, infoMessageText);
        UpdateStatus();
    }

    public void Reset()
    {
        RequiredPlayerLevel = 0;
        IsMaxedOut = IsLockedCondition1 = false;
        UpdateStatus();
    }

    public void UpdateStatus()
    {
        // Someone both maxed out and below the level sees only MaxedOut. With no reason, LockText
        // keeps its last text, so check IsLocked first.
        var reason = IsMaxedOut ? MaxedOut : IsLockedCondition1 ? IsLockedConditionText1 : IsLockedByPlayerLevel ? LockedByPlayerLevelInfo
            : null;
        (IsLocked, LockText) = (reason is not null, reason ?? LockText);
    }
}
