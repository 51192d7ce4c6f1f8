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

    private readonly List<(DateTime Time, string Method)> _compiled = [];
    private readonly List<(DateTime From, DateTime To)> _steps = [];
    private long _mainThread;

    public CompilerLog()
    {
        using var probe = new Probe();
        EnableEvents(probe, EventLevel.LogAlways);
        probe.Ask();
    }

    /// <summary>The last step was one of play. The runtime tells a little later what it compiled in it.</summary>
    public void NoteStep()
    {
        var to = DateTime.UtcNow;
        var from = to.AddMilliseconds(-Perf.StepMs);
        for (var i = Perf.SetAside.Count - 1; i >= 0; i--)
        {
            _steps.Add((Perf.SetAside[i].To, to));
            to = Perf.SetAside[i].From;
            from -= Perf.SetAside[i].To - to;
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
            _mainThread = told.OSThreadId;
        else if (told.EventId == MethodLoaded && told.OSThreadId == _mainThread)
            lock (_compiled)
                _compiled.Add((told.TimeStamp, $"{told.Payload![Namespace]}.{told.Payload[Name]}"));
    }

    /// <summary>An event of its own tells by which number the runtime knows this thread.</summary>
    private sealed class Probe : EventSource
    {
        public void Ask() => WriteEvent(1);
    }
}
