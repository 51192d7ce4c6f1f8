using Newtonsoft.Json;

namespace Drovane.Model.Timers;

/// <summary>Allows an action so many times, until a time of day frees what was used.</summary>
public sealed class MultipleActionsPerTimeRangeModel
{
    private int _maxNumberActions;
    private string _refreshTime = "";

    /// <summary>When each used action comes back, the oldest first.</summary>
    [JsonProperty("T")] public List<long>? ActionRefreshTimeMillis { get; set; }

    private int Used => ActionRefreshTimeMillis?.Count ?? 0;

    /// <summary>Only what was used is saved, so this is needed after every load.</summary>
    public void Init(int maxNumberTimes)
    {
        _maxNumberActions = maxNumberTimes;
        _refreshTime = S.GameData.GetConfig("AdMegabox.ChestRefreshTime", "9:00");
    }

    public int NumberActionsLeft() => _maxNumberActions - Used;

    public long MilliSecondsLeftForNextAction()
    {
        UpdateLastActionTimes();
        return ActionRefreshTimeMillis is [var next, ..] ? Math.Max(0, next - ModelTimeHelpers.GetTimeNow()) : 0;
    }

    public void UpdateLastActionTimes()
    {
        while (ActionRefreshTimeMillis is [var next, ..] && next < ModelTimeHelpers.GetTimeNow())
            ActionRefreshTimeMillis.RemoveAt(0);
    }

    /// <param name="uncountedActionsToAdd">Actions under way that are not recorded yet.</param>
    public bool CanDoAction(int uncountedActionsToAdd = 0)
    {
        UpdateLastActionTimes();
        return Used + uncountedActionsToAdd < _maxNumberActions;
    }

    public void DidAction()
    {
        UpdateLastActionTimes();
        var untilRefresh = ModelTimeHelpers.GetMillisecondsUntilTimeNextDay(_refreshTime);
        (ActionRefreshTimeMillis ??= []).Add(ModelTimeHelpers.GetTimeNow() + untilRefresh);
    }
}
