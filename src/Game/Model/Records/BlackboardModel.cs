/*
 * Stores counters and switches by name in two dictionaries that are independent of each other, so
 * one id may be used in both. Reading an unknown id gives 0 or false and creates nothing; writing
 * creates the entry. The fuse commands, for one, raise a counter here after a fusion.
 */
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

    /// <summary>
    /// Private, so the attribute is what makes Json.NET save it. Another name here would no longer
    /// find the values in existing saves.
    /// </summary>
    [JsonProperty("toggles")] private Dictionary<string, bool> Toggles { get; } = [];
    [JsonProperty("counters")] private Dictionary<string, int> Counters { get; } = [];

    public int GetCounter(string id) => Counters.GetValueOrDefault(id);

    /// <summary>
    /// Tells a counter that was set to 0 from one that was never set, which GetCounter can't.
    /// </summary>
    public bool CounterExists(string id) => Counters.ContainsKey(id);

    public void SetCounter(string id, int amount) => Counters[id] = amount;

    /// <summary>Raises the counter to the amount; never lowers it.</summary>
    public void SetCounterMax(string id, int amount) => Counters[id] = Math.Max(GetCounter(id), amount);

    /// <summary>
    /// Adds as long and stops at the limits of int instead of wrapping round: 2147483647 plus 1
    /// stays 2147483647. A negative amount lowers the counter.
    /// </summary>
    public void IncreaseCounter(string id, int amount) =>
        Counters[id] = (int)Math.Clamp((long)GetCounter(id) + amount, int.MinValue, int.MaxValue);

    public void RemoveCounter(string id) => Counters.Remove(id);

    public bool IsToggleOn(string id) => Toggles.GetValueOrDefault(id);

    public bool ToggleExists(string id) => Toggles.ContainsKey(id);

    public void SetToggle(string id, bool value) => Toggles[id] = value;

    public void RemoveToggle(string id) => Toggles.Remove(id);

    public void Reset()
    {
        Toggles.Clear();
        Counters.Clear();
    }
}
