using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;

namespace Drovane.Data;

public sealed partial class GameData
{
    private static int _editions;

    private readonly Dictionary<string, Array> _cache = [];
    private readonly Stack<Action> _ownValues = [];

    /// <summary>A new number for each set of tables that is read, and whenever settings have changed.</summary>
    [JsonIgnore] public int Edition { get; private set; } = Interlocked.Increment(ref _editions);

    /// <summary>Which variant of the game data this is.</summary>
    [JsonIgnore] public string Id => GetConfig("Sheet.Id", "Control");

    /// <summary>A setting by key. The default counts only when the key is missing: a value of the wrong kind is an error.</summary>
    public T GetConfig<T>(string id, T defaultValue)
    {
        foreach (var item in ConfigItems)
            if (item.Id == id)
                return Read<T>(item.Value);
        return defaultValue;
    }

    /// <summary>
    /// A setting that lists values with semicolons. Read once: later calls get the same array whatever default they give.
    /// </summary>
    public T[] GetConfigArray<T>(string id, string defaultValue)
    {
        if (_cache.TryGetValue(id, out var known))
            return (T[])known;

        var text = GetConfig(id, defaultValue);
        if (text == "")
            return [];

        var values = text.Split(';').Select(Read<T>).ToArray();
        _cache[id] = values;
        return values;
    }

    /// <summary>Gives one player a value of his own, anywhere in the tables.</summary>
    internal void SetOwnValue(object row, PropertyInfo property, object value)
    {
        var usual = property.GetValue(row);
        property.SetValue(row, value);
        _ownValues.Push(() => property.SetValue(row, usual));
    }

    /// <summary>The tables outlive a reload, after which the player may have got further, or be another one.</summary>
    internal void TakeOwnValuesBack()
    {
        while (_ownValues.TryPop(out var takeBack))
            takeBack();
    }

    /// <summary>For whoever has changed a setting: all that was remembered is read anew.</summary>
    internal void ForgetSettings()
    {
        _cache.Clear();
        Edition = Interlocked.Increment(ref _editions);
    }

    /// <summary>A setting such as 3d, 12h, 90m or 10s.</summary>
    public long GetConfigDurationMilliseconds(string id, string defaultDuration) =>
        ModelTimeHelpers.GetDurationInMilliseconds(GetConfig(id, defaultDuration));

    public FeaturesData? GetFeature(string id) => Features.Find(row => row.Id == id);

    private static T Read<T>(string value) => typeof(T).IsEnum
        ? (T)Enum.Parse(typeof(T), value)
        : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
}
