using System.Diagnostics;
using Drovane.Model.Features;

namespace Drovane.App;

/// <summary>Times the steps of one start-up. It always measures: its switch can be read only once the player is loaded.</summary>
public sealed class LaunchProfilerManager
{
    private readonly Stopwatch _stopwatch = Stopwatch.StartNew();
    private readonly OrderedDictionary<string, (long Start, long? End)> _entries = [];

    public static bool IsEnabled => FeatureSwitch.IsEnabled("StartUp.Profiler");

    public void StartEntry(string name) => _entries.Add(name, (_stopwatch.ElapsedMilliseconds, null));

    public void EndEntry(string name)
    {
        if (_entries.TryGetValue(name, out var entry))
            _entries[name] = (entry.Start, _stopwatch.ElapsedMilliseconds);
        else
            S.Log.Error($"Start entry for {name} not found!");
    }

    /// <summary>Logs the steps that have ended, the longest first.</summary>
    public void EndStopWatch()
    {
        _stopwatch.Stop();
        if (!IsEnabled)
            return;

        var lines = _entries.Select(entry => (entry.Key, Milli: entry.Value.End - entry.Value.Start)).Where(step => step.Milli is not null)
            .OrderByDescending(step => step.Milli).Select(step => $"{step.Key} , {step.Milli / 1000}.{step.Milli % 1000:000} s\n");
        S.Log.Info($"Start up time analysis\n{Machine.Model}\n{string.Concat(lines)}");
    }
}
