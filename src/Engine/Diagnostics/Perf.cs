using System.Diagnostics;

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
    private static readonly double[] Phases = new double[Enum.GetValues<Phase>().Length];
    private static long _begin;
    private static long _last;
    private static long _bytesAtBegin;

    /// <summary>Milliseconds of the last whole step, drawing included.</summary>
    public static double StepMs { get; private set; }

    /// <summary>Bytes allocated by the main thread in the last step.</summary>
    public static long StepBytes { get; private set; }

    /// <summary>How many times the screen was drawn since the program started.</summary>
    public static long FramesDrawn { get; private set; }

    public static double Ms(Phase phase) => Phases[(int)phase];

    internal static void Begin()
    {
        _begin = _last = Stopwatch.GetTimestamp();
        _bytesAtBegin = GC.GetAllocatedBytesForCurrentThread();
        Phases[(int)Phase.Draw] = 0d;
    }

    internal static void Mark(Phase phase)
    {
        var now = Stopwatch.GetTimestamp();
        Phases[(int)phase] = Stopwatch.GetElapsedTime(_last, now).TotalMilliseconds;
        _last = now;
        if (phase == Phase.Draw)
            FramesDrawn++;
    }

    internal static void End()
    {
        StepMs = Stopwatch.GetElapsedTime(_begin).TotalMilliseconds;
        StepBytes = GC.GetAllocatedBytesForCurrentThread() - _bytesAtBegin;
    }
}
