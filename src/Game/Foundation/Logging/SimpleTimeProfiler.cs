using System.Diagnostics;
using System.Text;

namespace Drovane.Foundation;

/// <summary>Measures named sections, one after the other.</summary>
public sealed class SimpleTimeProfiler : IService
{
    private readonly List<(string Name, long Milliseconds)> _sections = [];
    private readonly Stopwatch _stopwatch = new();
    private string? _currentSectionName;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>Begins a section and ends the one before.</summary>
    public void Start(string section)
    {
        if (string.IsNullOrEmpty(section))
        {
            Log.Error("SimpleTimeProfiler: Calling Start with empty section name is a nop.");
            return;
        }

        if (_currentSectionName is not null)
            Stop();
        _currentSectionName = section;
        _stopwatch.Restart();
    }

    public void Stop()
    {
        if (_currentSectionName is null)
        {
            Log.Error("SimpleTimeProfiler: Calling Stop on non-running recording is a nop.");
            return;
        }

        _stopwatch.Stop();
        _sections.Add((_currentSectionName, _stopwatch.ElapsedMilliseconds));
        _currentSectionName = null;
    }

    /// <summary>Time until <see cref="Continue"/> doesn't count.</summary>
    public void Pause() => _stopwatch.Stop();

    public void Continue() => _stopwatch.Start();

    public void LogResult()
    {
        var width = _sections.Select(section => section.Name.Length).DefaultIfEmpty().Max();
        var text = new StringBuilder("Time profiler sections:");
        foreach (var (name, milliseconds) in _sections)
            text.Append($"\n    {name.PadRight(width)}: {milliseconds,6} ms");
        S.Log.Info(text.ToString());
    }
}
