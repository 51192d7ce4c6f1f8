using System.Diagnostics;
using System.Diagnostics.Tracing;

namespace Drovane.Autoplay;

/// <summary>Names the methods for which the main thread had to wait until they were compiled.</summary>
internal sealed class CompilerLog : EventListener
{
    private const string Runtime = "Microsoft-Windows-DotNETRuntime";
    private const EventKeywords Compiler = (EventKeywords)0x10;
    private const int MethodLoaded = 143;
    private const int Namespace = 6;
    private const int Name = 7;

    private readonly List<(long Time, string Method)> _compiled = [];
    private readonly List<(long From, long To)> _steps = [];
    private (long ThreadId, DateTime Time, long Ticks) _origin;

    public CompilerLog()
    {
        using var probe = new Probe();
        EnableEvents(probe, EventLevel.LogAlways);
        probe.Ask();
    }

    /// <summary>The last step was one of play. The runtime tells a little later what it compiled in it.</summary>
    public void NoteStep()
    {
        var to = Stopwatch.GetTimestamp();
        var from = to - (long)(Perf.StepMs * Stopwatch.Frequency / 1e3);
        for (var i = Perf.SetAside.Count - 1; i >= 0; i--)
        {
            var aside = Perf.SetAside[i];
            _steps.Add((aside.To, to));
            to = aside.From;
            from -= aside.To - aside.From;
        }
        _steps.Add((from, to));
    }

    public IEnumerable<string> Methods()
    {
        lock (_compiled)
            return [.. _compiled.Where(method => _steps.Exists(step => method.Time >= step.From && method.Time <= step.To))
                .Select(static method => method.Method)];
    }

    protected override void OnEventSourceCreated(EventSource source)
    {
        if (source.Name == Runtime)
            EnableEvents(source, EventLevel.Verbose, Compiler);
    }

    protected override void OnEventWritten(EventWrittenEventArgs told)
    {
        if (told.EventSource is Probe)
            _origin = (told.OSThreadId, told.TimeStamp, Stopwatch.GetTimestamp());
        else if (told.EventId == MethodLoaded && told.OSThreadId == _origin.ThreadId)
            lock (_compiled)
                _compiled.Add((TicksOf(told.TimeStamp), $"{told.Payload![Namespace]}.{told.Payload[Name]}"));
    }

    private long TicksOf(DateTime time) => _origin.Ticks + (long)((time - _origin.Time).TotalSeconds * Stopwatch.Frequency);

    /// <summary>An event of its own tells by which number the runtime knows this thread, and how its clock stands.</summary>
    private sealed class Probe : EventSource
    {
        public void Ask() => WriteEvent(1);
    }
}
