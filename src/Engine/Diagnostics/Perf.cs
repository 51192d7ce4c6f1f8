using System.Diagnostics;
using System.Runtime;

namespace Drovane.Engine;

/// <summary>The parts of a game step, in their order.</summary>
public enum Phase
{
    Input,
    Posted,
    Pointer,
    Start,
    Physics,
    Update,
    Waits,
    Motion,
    LateUpdate,
    Layout,
    Draw,
    EndOfFrame,
}

/// <summary>What the last step cost.</summary>
public static class Perf
{
    private static readonly List<(long From, long To)> Asides = [];
    private static readonly double[] Phases = new double[Enum.GetValues<Phase>().Length];
    private static long _begin;
    private static long _last;
    private static long _bytesAtBegin;
    private static double _workAtBegin;
    private static double _workAtDraw;
    private static double _queuedAtBegin;
    private static double _queuedAtDraw;
    private static long _compiledAtBegin;
    private static TimeSpan _pausesAtBegin;

    /// <summary>Milliseconds of the last whole step, drawing included.</summary>
    public static double StepMs { get; private set; }

    /// <summary>Bytes allocated by the main thread in the last step.</summary>
    public static long StepBytes { get; private set; }

    /// <summary>Milliseconds that the main thread itself worked in the last step, drawing apart.</summary>
    public static double WorkMs { get; private set; }

    /// <summary>
    /// Milliseconds for which it waited until the machine had a processor for it. What is missing then to the whole step, it waited for
    /// a disk, a lock or the collector. 0 unless <see cref="WorkClock.TellsQueue"/>.
    /// </summary>
    public static double QueuedMs { get; private set; }

    /// <summary>Methods that had to be compiled for the main thread in the last step.</summary>
    public static long MethodsCompiled { get; private set; }

    /// <summary>Milliseconds for which the collector of unused objects stopped the last step.</summary>
    public static double CollectorMs { get; private set; }

    /// <summary>How many times the screen was drawn since the program started.</summary>
    public static long FramesDrawn { get; private set; }

    /// <summary>When the last step did work that is not counted as its own, in ticks of the stopwatch.</summary>
    public static IReadOnlyList<(long From, long To)> SetAside => Asides;

    /// <summary>Milliseconds of the step that is running.</summary>
    internal static double MsSoFar => Stopwatch.GetElapsedTime(_begin).TotalMilliseconds;

    public static double Ms(Phase phase) => Phases[(int)phase];

    /// <summary>Work for which a player's game has another thread: it is done here, and not counted as this step's.</summary>
    public static T Aside<T>(Func<T> work)
    {
        var (time, worked, queued) = (Stopwatch.GetTimestamp(), WorkClock.Ms, WorkClock.QueuedMs);
        var (compiled, pauses) = (JitInfo.GetCompiledMethodCount(currentThread: true), GC.GetTotalPauseDuration());
        try
        {
            return work();
        }
        finally
        {
            var end = Stopwatch.GetTimestamp();
            Asides.Add((time, end));
            _begin += end - time;
            _workAtBegin += WorkClock.Ms - worked;
            _queuedAtBegin += WorkClock.QueuedMs - queued;
            _compiledAtBegin += JitInfo.GetCompiledMethodCount(currentThread: true) - compiled;
            _pausesAtBegin += GC.GetTotalPauseDuration() - pauses;
        }
    }

    internal static void Begin()
    {
        _begin = _last = Stopwatch.GetTimestamp();
        Asides.Clear();
        _bytesAtBegin = GC.GetAllocatedBytesForCurrentThread();
        _workAtBegin = WorkClock.Ms;
        _queuedAtBegin = WorkClock.QueuedMs;
        _compiledAtBegin = JitInfo.GetCompiledMethodCount(currentThread: true);
        _pausesAtBegin = GC.GetTotalPauseDuration();
        Phases[(int)Phase.Draw] = 0d;
    }

    internal static void Mark(Phase phase)
    {
        var now = Stopwatch.GetTimestamp();
        Phases[(int)phase] = Stopwatch.GetElapsedTime(_last, now).TotalMilliseconds;
        _last = now;
        if (phase == Phase.Layout)
            (_workAtDraw, _queuedAtDraw) = (WorkClock.Ms, WorkClock.QueuedMs);
        if (phase != Phase.Draw)
            return;

        FramesDrawn++;
        _workAtBegin += WorkClock.Ms - _workAtDraw;
        _queuedAtBegin += WorkClock.QueuedMs - _queuedAtDraw;
    }

    internal static void End()
    {
        StepMs = MsSoFar;
        StepBytes = GC.GetAllocatedBytesForCurrentThread() - _bytesAtBegin;
        WorkMs = WorkClock.Ms - _workAtBegin;
        QueuedMs = WorkClock.QueuedMs - _queuedAtBegin;
        MethodsCompiled = JitInfo.GetCompiledMethodCount(currentThread: true) - _compiledAtBegin;
        CollectorMs = (GC.GetTotalPauseDuration() - _pausesAtBegin).TotalMilliseconds;
    }
}
