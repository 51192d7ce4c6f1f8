using Drovane.Data;
using Drovane.Model.Timers;

namespace Drovane.Model.Run;

// Castles begin anew with each season, and are harder and richer for those who won the last.
public sealed partial class ElementalTowersModel : ICalendarPart, IBlackboardStatistics
{
    public const string BlackboardAnyElementalTowerCompleted = "AnyElementalTowerCompleted";

    internal static int WorldBeforeCastles => S.GameData.GetConfig("ElementalTower.UnlocksAfterWorld", 9);

    void ICalendarPart.Refresh() => Update();

    public void Update()
    {
        foreach (var row in S.GameData.ElementalTowers)
            if (IsSeasonalCastle(row.Id) && !IsClimbed(row.Id))
                GetOrCreateTowerModel(row.Id).ProcessSeasonalReset(row);
        foreach (var tower in Towers.Values)
            if (tower.TeamMembers is { } team && tower.CurrentTeamMemberIndex >= team.Count)
            {
                RunLogs.CastleFloor($"CAD-{tower.CurrentTeamMemberIndex}/{team.Count}");
                tower.ResetCurrentRun();
            }

        InitNotifications();
    }

    public void UpdateBlackboardStats() =>
        S.PlayerModel.BlackboardModel.SetCounterMax(BlackboardAnyElementalTowerCompleted, Towers.Keys.Any(IsTowerCompleted) ? 1 : 0);

    public bool IsTowerCompleted(int worldId) => GetTowerModel(worldId)?.IsCompleted(GetTowerData(worldId)) ?? false;

    /// <summary>In milliseconds; 0 for a castle without seasons, and for one whose new season waits for a climb to end.</summary>
    public long GetCastleResetTimeLeft(int worldId) =>
        IsSeasonalCastle(worldId) && GetTowerData(worldId) is var row && GetTowerModel(worldId)?.IsSeasonOver(row) != true
            ? ElementalTowerModel.GetTimeLeft(row)
            : 0;

    /// <summary>The story has come far enough, and some key was found once.</summary>
    public bool AreElementalCastlesUnlocked() =>
        Maybe.PlayerModel?.IsWorldCompleted(WorldBeforeCastles) == true
            && CastleKeys.Any(key => S.PlayerModel.CurrencyInventory.Get(key) is not null);

    public static ElementalTypes GetRequiredCharacterElement(int worldId) => GetTowerData(worldId)?.ElementalType ?? ElementalTypes.None;

    /// <summary>Heroes of the castle's element, and those who farm.</summary>
    public static bool CanCharacterEnterTower(int worldId, string characterId) =>
        GetRequiredCharacterElement(worldId) is var element && (element == ElementalTypes.None
            || (S.GameData.GetCharacter(characterId) is { } hero && (hero.ElementalType == element || hero.Tier == "Farming")));

    // A run keeps the season that it began in, though the game was closed meanwhile.
    private static bool IsClimbed(int worldId) =>
        Maybe.PlayerModel is { CoreGameModel.IsEndCoreGameCommandSent: false, PlayedWorld: var played } && played == worldId;
}

public sealed partial class ElementalTowerModel
{
    /// <summary>The time from one season to the next.</summary>
    public static string? GetResetInterval(ElementalTowerData? towerData) =>
        towerData is { RepeatAfter: "" } ? towerData.Duration : towerData?.RepeatAfter;

    /// <summary>0 for a castle without seasons.</summary>
    public static long GetCurrentCycleStartTime(ElementalTowerData? towerData) =>
        towerData is null or { StartTime: "" }
            || ModelTimeHelpers.GetDurationInMilliseconds(GetResetInterval(towerData)) is not (> 0 and var interval)
            ? 0
            : ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(towerData.StartTime)
                + ModelTimeHelpers.GetIntervalsPassed(towerData.StartTime, GetResetInterval(towerData)) * interval;

    public static long GetEndTime(ElementalTowerData? towerData) =>
        ModelTimeHelpers.GetDurationInMilliseconds(GetResetInterval(towerData)) is > 0 and var interval
            ? GetCurrentCycleStartTime(towerData) + interval
            : long.MaxValue;

    public static long GetTimeLeft(ElementalTowerData? towerData) =>
        GetEndTime(towerData) is var end && end == long.MaxValue ? end : Math.Max(ModelTimeHelpers.TimeLeftUntill(end), 0);

    public bool IsSeasonOver(ElementalTowerData? towerData) =>
        SeasonStartTime != 0 && GetCurrentCycleStartTime(towerData) is not 0 and var start && start != SeasonStartTime;

    /// <summary>A castle met for the first time only remembers its season.</summary>
    public void ProcessSeasonalReset(ElementalTowerData towerData)
    {
        var start = GetCurrentCycleStartTime(towerData);
        if (start == 0 || start == SeasonStartTime)
            return;

        if (SeasonStartTime != 0)
        {
            var progress = new ElementalTowerProgress(Tier, CurrentFloor, Completed, [.. RewardFloorsCollected]);
            Past.Keep($"{towerData.Id}", $"{SeasonStartTime}", progress);
            ResetForSeason(towerData);
        }
        if (Past.Resume($"{towerData.Id}", $"{start}") is { } known)
            (Tier, CurrentFloor, Completed, RewardFloorsCollected) = known;
        SeasonStartTime = start;
    }

    public void ResetForSeason(ElementalTowerData towerData)
    {
        if (IsCompleted(towerData))
            Tier++;
        CurrentFloor = 0;
        Completed = false;
        HasPaidForFloor = false;
        PendingCheckpointChoice = CheckpointChoice.None;
        RewardFloorsCollected.Clear();
        ResetCurrentRun();
    }
}
