using Newtonsoft.Json;

namespace Drovane.Model.Records;

/// <summary>
/// Named counters and switches: the game's memory of what the player did. Achievements, conditions and reward texts read them.
/// </summary>
public sealed class BlackboardModel
{
    public const string ReviewGameId = "ReviewGame";
    public const string ReviewGameLastTimeAskedId = "LastTimeReviewAsked";
    public const string ReviewGameNumberTimeAsked = "ReviewsAsked";
    public const string NumberSessionsId = "Sessions";
    public const string IapCount = "IapCount";

    [JsonProperty("toggles")] private readonly Dictionary<string, bool> _toggles = [];
    [JsonProperty("counters")] private readonly Dictionary<string, int> _counters = [];

    public int GetCounter(string id) => _counters.GetValueOrDefault(id);

    public bool CounterExists(string id) => _counters.ContainsKey(id);

    public void SetCounter(string id, int amount) => _counters[id] = amount;

    /// <summary>Raises the counter to the amount; never lowers it.</summary>
    public void SetCounterMax(string id, int amount) => _counters[id] = Math.Max(GetCounter(id), amount);

    public void IncreaseCounter(string id, int amount) =>
        _counters[id] = (int)Math.Clamp((long)GetCounter(id) + amount, int.MinValue, int.MaxValue);

    public void RemoveCounter(string id) => _counters.Remove(id);

    public bool IsToggleOn(string id) => _toggles.GetValueOrDefault(id);

    public bool ToggleExists(string id) => _toggles.ContainsKey(id);

    public void SetToggle(string id, bool value) => _toggles[id] = value;

    public void RemoveToggle(string id) => _toggles.Remove(id);

    public void Reset()
    {
        _toggles.Clear();
        _counters.Clear();
    }
}
