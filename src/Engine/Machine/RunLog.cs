using System.Diagnostics;
using System.Text.Json;

namespace Drovane.Engine;

/// <summary>Counts what a run cost and writes it down at the end.</summary>
public static class RunLog
{
    private static readonly JsonSerializerOptions Readable = new() { WriteIndented = true };
    private static readonly List<float> FrameMs = [];
    private static readonly List<float> StepMs = [];
    private static readonly List<(string Name, Func<object> Value)> Figures = [];
    private static readonly Dictionary<string, double> Reached = [];
    // Loading makes garbage, playing must not: so the first seconds don't count.
    private const int StepsOfLoading = 180;

    private static long _bytes;
    private static long _last;
    private static double _firstFrameMs;

    /// <summary>Whether somebody will read the report. Else nothing is counted.</summary>
    internal static bool IsWanted { get; set; }

    /// <summary>Another figure for the report, asked for at the end: a number or a list of names.</summary>
    public static void Add(string name, Func<object> value) => Figures.Add((name, value));

    /// <summary>Notes for the report how many milliseconds after the start of the process something was first reached.</summary>
    public static void Reach(string name)
    {
        if (IsWanted)
            Reached.TryAdd(name, Math.Round(SinceProcessStart()));
    }

    internal static void CountStep()
    {
        if (!IsWanted)
            return;

        StepMs.Add((float)(Perf.StepMs - Perf.Ms(Phase.Draw)));
        if (StepMs.Count > StepsOfLoading)
            _bytes += Perf.StepBytes;
    }

    internal static void CountFrame()
    {
        if (!IsWanted)
            return;

        var now = Stopwatch.GetTimestamp();
        if (_last == 0L)
            _firstFrameMs = SinceProcessStart();
        else
            FrameMs.Add((float)Stopwatch.GetElapsedTime(_last, now).TotalMilliseconds);
        _last = now;
    }

    internal static void Write(string file)
    {
        using var process = Process.GetCurrentProcess();
        var report = new Dictionary<string, object>
        {
            ["seconds"] = Math.Round(Time.Real, 2),
            ["steps"] = StepMs.Count,
            ["frames"] = FrameMs.Count + 1,
            ["frameMsMedian"] = Share(FrameMs, 0.5),
            ["frameMsP95"] = Share(FrameMs, 0.95),
            ["stepMsMedian"] = Share(StepMs, 0.5),
            ["stepMsP95"] = Share(StepMs, 0.95),
            ["bytesPerStep"] = _bytes / Math.Max(1, StepMs.Count - StepsOfLoading),
            ["firstFrameMs"] = Math.Round(_firstFrameMs),
            ["peakMemoryMb"] = process.PeakWorkingSet64 >> 20,
            ["drawCalls"] = Graphics.DrawCalls,
            ["errors"] = Log.ErrorCount,
        };
        foreach (var (name, ms) in Reached)
            report[name] = ms;
        foreach (var (name, value) in Figures)
            report[name] = value();
        File.WriteAllText(file, JsonSerializer.Serialize(report, Readable) + "\n");
    }

    private static double SinceProcessStart()
    {
        using var process = Process.GetCurrentProcess();
#pragma warning disable RS0030 // the process start is told in the machine's own time
        return (DateTime.Now - process.StartTime).TotalMilliseconds;
#pragma warning restore RS0030
    }

    private static double Share(List<float> values, double share)
    {
        var sorted = values.Order().ToList();
        return sorted.Count == 0 ? 0d : Math.Round(sorted[(int)(share * (sorted.Count - 1))], 3);
    }
}
