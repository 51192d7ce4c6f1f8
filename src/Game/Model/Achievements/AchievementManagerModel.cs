using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Achievements;

/// <summary>
/// Which achievements and tasks the player works on, has done and was paid for. One that is done opens those it locks;
/// the pass over all of them runs after every command.
/// </summary>
public sealed class AchievementManagerModel
{
    private const string Manual = "Manual";

    // PERF: the pass runs after every command, also in the middle of a fight.
    private readonly HashSet<string> _done = [];
    private Dictionary<string, AchievementData> _rows = [];

    [JsonProperty] public List<string> AchievementsActive { get; private set; } = [];

    /// <summary>Done, but the reward still waits.</summary>
    [JsonProperty] public List<string> AchievementsCompleted { get; private set; } = [];

    /// <summary>Done since the screens last showed it.</summary>
    [JsonProperty] public List<string> AchievementsJustCompleted { get; private set; } = [];

    [JsonProperty] public List<string> AchievementsCollected { get; private set; } = [];

    /// <summary>Progress of those that need more than their counter.</summary>
    [JsonProperty] public Dictionary<string, AchievementModel> Achievements { get; private set; } = [];

    public event Action<string, AchievementData>? OnAchievementCompleted;

    /// <summary>Tells progress and target.</summary>
    public event Action<string, AchievementData, int, int>? OnAchievementProgress;

    private static List<AchievementData> Table => S.GameData.Achievements;

    public void UpdateAchievementsActive(PlayerModel playerModel)
    {
        PrepareLookups();
        foreach (var row in Table)
        {
            // A save may hold one from before it collected itself.
            if (row.AutoCollect && AchievementsCompleted.Contains(row.Id))
                Collect(row);
            if (_done.Contains(row.Id) || IsLocked(row))
                continue;

            if (AchievementsActive.Contains(row.Id) && IsAchievementCompleted(playerModel, row))
                Complete(row);
            else if (row.LockedBy != Manual)
                InitAchievement(row);
        }

        ReportProgress(playerModel);
    }

    public AchievementData? GetAchievementData(string id) => Table.Find(row => row.Id == id);

    public bool IsAchievementCollected(string id) => AchievementsCollected.Contains(id);

    public bool IsAchievementCompleted(string id) => AchievementsCompleted.Contains(id);

    public bool IsAchievementJustCompleted(string id) => AchievementsJustCompleted.Contains(id);

    public bool IsAchievementCompleted(PlayerModel playerModel, AchievementData achievementData)
    {
        var blackboard = playerModel.BlackboardModel;
        int value;
        if (blackboard.CounterExists(achievementData.BlackBoard))
        {
            var record = Achievements.GetValueOrDefault(achievementData.Id);
            value = blackboard.GetCounter(achievementData.BlackBoard);
            if (achievementData.RecordStartValue)
                value = record is null ? 0 : value - record.StartValue;
            if (record is { Paused: true })
                value = record.PausedValue;
        }
        else if (blackboard.ToggleExists(achievementData.BlackBoard))
            value = blackboard.IsToggleOn(achievementData.BlackBoard) ? 1 : 0;
        else
            return false;

        return achievementData.Comparison switch
        {
            "==" => value == achievementData.Value,
            ">=" => value >= achievementData.Value,
            ">" => value > achievementData.Value,
            "<=" => value <= achievementData.Value,
            "<" => value < achievementData.Value,
            _ => false,
        };
    }

    /// <summary>Lets the player work on it.</summary>
    public void InitAchievement(AchievementData achievementData)
    {
        if (!AchievementsActive.Contains(achievementData.Id))
        {
            AchievementsActive.Add(achievementData.Id);
            if (achievementData.StartValue != 0)
                S.PlayerModel.BlackboardModel.SetCounter(achievementData.BlackBoard, achievementData.StartValue);
        }

        if (achievementData.RecordStartValue || achievementData.TrackProgress)
            GetOrCreateRecord(achievementData);
    }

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

    /// <summary>Tasks of the day, the season and events are achievements of a type: started, paused and reset together.</summary>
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

    /// <summary>Freezes what the player works on, until it is resumed or reset.</summary>
    public void PauseAchievementOfType(string type)
    {
        foreach (var row in GetAchievementsOfType(type).Where(row => AchievementsActive.Contains(row.Id)))
        {
            var record = GetOrCreateRecord(row);
            record.Pause(GetProgress(row));
        }
    }

    /// <summary>From where it was frozen.</summary>
    public void ResumeAchievementOfType(string type) => GetAchievementsOfType(type).ForEach(row =>
        Achievements.GetValueOrDefault(row.Id)?.Resume(S.PlayerModel.BlackboardModel.GetCounter(row.BlackBoard)));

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

    /// <summary>Pays the reward out of the completed ones. False when it isn't there.</summary>
    internal bool MoveToCollected(string id)
    {
        if (!AchievementsCompleted.Remove(id))
            return false;

        AchievementsCollected.Add(id);
        return true;
    }

    internal List<string> GetCollectedOfType(string type) =>
        [.. GetAchievementsOfType(type).Select(row => row.Id).Where(IsAchievementCollected)];

    /// <summary>For a day, season or event that is entered a second time: these were paid the first time.</summary>
    internal void MarkCollected(List<string> ids)
    {
        AchievementsActive.RemoveAll(ids.Contains);
        AchievementsCollected.AddRange([.. ids.Except(AchievementsCollected)]);
    }

    private bool IsDone(string id) => AchievementsCollected.Contains(id) || AchievementsCompleted.Contains(id);

    private bool IsLocked(AchievementData row)
    {
        if (row.LockedBy is "" or Manual)
            return false;
        if (_rows.ContainsKey(row.LockedBy))
            return !_done.Contains(row.LockedBy);

        S.Log.Error($"Achievement '{row.LockedBy}' not found. Used in Locked by of achievement '{row.Id}'");
        return true;
    }

    private void Complete(AchievementData row)
    {
        _done.Add(row.Id);
        AchievementsActive.Remove(row.Id);
        AchievementsCompleted.Add(row.Id);
        AchievementsJustCompleted.Add(row.Id);
        OnAchievementCompleted?.Invoke(row.Id, row);
        if (row.AutoCollect)
            Collect(row);
    }

    private static void Collect(AchievementData row) =>
        Maybe.ModelCommandManager?.Execute(new CollectAchievementCommand(row.Id, storeInLastGachaResult: true));

    private void ReportProgress(PlayerModel playerModel)
    {
        var changes = new List<(AchievementData Row, int Progress)>();
        foreach (var record in Achievements.Values)
        {
            if (record.Paused || !_rows.TryGetValue(record.Id, out var row))
                continue;

            var progress = Math.Min(row.Value, playerModel.BlackboardModel.GetCounter(row.BlackBoard));
            if (progress != record.LastSeenProgress)
                changes.Add((row, record.LastSeenProgress = progress));
        }

        foreach (var (row, progress) in changes)
            OnAchievementProgress?.Invoke(row.Id, row, progress, row.Value);
    }

    private void PrepareLookups()
    {
        _done.Clear();
        _done.UnionWith(AchievementsCollected);
        _done.UnionWith(AchievementsCompleted);
        // Where an id occurs twice, the first row counts.
        if (_rows.Count != Table.Count || (Table.Count > 0 && !ReferenceEquals(_rows.GetValueOrDefault(Table[0].Id), Table[0])))
            _rows = Table.DistinctBy(row => row.Id).ToDictionary(row => row.Id);
    }

    private AchievementModel GetOrCreateRecord(AchievementData row)
    {
        if (!Achievements.TryGetValue(row.Id, out var record))
            Achievements[row.Id] = record = new AchievementModel
            {
                Id = row.Id,
                StartValue = S.PlayerModel.BlackboardModel.GetCounter(row.BlackBoard),
            };
        return record;
    }
}
