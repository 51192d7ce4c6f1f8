using Drovane.Data;

namespace Drovane.Model.Achievements;

// Tasks of the day, the season and events are achievements of a type, started, paused and reset together.
public sealed partial class AchievementManagerModel
{
    public void StartManualAchievement(AchievementData achievementData)
    {
        if (achievementData.LockedBy == Manual)
            InitAchievement(achievementData);
        else
            S.Log.Error($"InitManualAchievement: trying to start manually achievement '{achievementData.Id}'.");
    }

    public void StartManualAchievement(string achievementId)
    {
        if (GetAchievementData(achievementId) is { } row)
            StartManualAchievement(row);
        else
            S.Log.Error($"InitManualAchievement: achievement '{achievementId}' not found.");
    }

    public void StartManualAchievementOfType(string type) => GetAchievementsOfType(type).ForEach(StartManualAchievement);

    public List<AchievementData> GetAchievementsOfType(string type) => Table.FindAll(row => row.Type == type);

    /// <summary>Progress as the player sees it: since the achievement began.</summary>
    public int GetProgress(AchievementData achievementData)
    {
        var counter = S.PlayerModel.BlackboardModel.GetCounter(achievementData.BlackBoard);
        if (achievementData.StartValue != 0 || !Achievements.TryGetValue(achievementData.Id, out var record))
            return counter;

        return record.Paused ? record.PausedValue : counter - record.StartValue;
    }

    /// <summary>The last of the type that is done with all before it.</summary>
    public AchievementData? GetLastAchievementCompleted(string type) =>
        GetAchievementsOfType(type).TakeWhile(row => IsDone(row.Id)).LastOrDefault();

    public AchievementData? GetNextAchievementToBeCompleted(string type) => GetAchievementsOfType(type).Find(row => !IsDone(row.Id));

    /// <summary>Freezes what the player works on, until it is reset.</summary>
    public void PauseAchievementOfType(string type)
    {
        foreach (var row in GetAchievementsOfType(type).Where(row => AchievementsActive.Contains(row.Id)))
        {
            var record = GetOrCreateRecord(row);
            record.Pause(GetProgress(row));
        }
    }

    public void ResetAchievementOfType(string type) => GetAchievementsOfType(type).ForEach(ResetAchievement);

    public void ResetAchievement(string id) => ResetAchievement(GetAchievementData(id));

    /// <summary>Back to before it began. Unless it is started by hand, it begins again by itself.</summary>
    public void ResetAchievement(AchievementData? achievementData)
    {
        if (achievementData is null)
            return;

        var id = achievementData.Id;
        Achievements.Remove(id);
        if (!achievementData.RecordStartValue)
            ResetAchievementCounters(achievementData);
        AchievementsActive.Remove(id);
        AchievementsCollected.Remove(id);
        AchievementsCompleted.Remove(id);
        AchievementsJustCompleted.Remove(id);
    }

    public static void ResetAchievementCounters(AchievementData achievementData)
    {
        var blackboard = S.PlayerModel.BlackboardModel;
        if (blackboard.CounterExists(achievementData.BlackBoard))
            blackboard.SetCounter(achievementData.BlackBoard, achievementData.StartValue);
        else if (blackboard.ToggleExists(achievementData.BlackBoard))
            blackboard.SetToggle(achievementData.BlackBoard, false);
    }
}
