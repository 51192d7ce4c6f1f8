using System.Buffers.Text;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Drovane.Engine;

/// <summary>
/// Tells how long this thread has worked. What other programs do on the machine meanwhile doesn't count, where the system can tell.
/// </summary>
public static class WorkClock
{
    private const int OfThisThread = 3;
    private const string Schedule = "/proc/thread-self/schedstat";
    private const int LongestSchedule = 64;

    [ThreadStatic] private static SafeFileHandle? _schedule;

    public static double Ms => OperatingSystem.IsLinux() && Read(OfThisThread, out var time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    /// <summary>Asking for <see cref="QueuedMs"/> reads a file each time, so only reports have it told.</summary>
    public static bool TellsQueue { get; set => field = value && File.Exists(Schedule); }

    /// <summary>How long this thread would have worked, had the machine not been busy with others. 0 where the system can't tell.</summary>
    public static double QueuedMs
    {
        get
        {
            if (!TellsQueue)
                return 0d;

            // Nanoseconds of work, nanoseconds in the queue, and how often it came to its turn.
            Span<byte> text = stackalloc byte[LongestSchedule];
            text = text[..RandomAccess.Read(_schedule ??= File.OpenHandle(Schedule), text, 0L)];
            return Utf8Parser.TryParse(text[(text.IndexOf((byte)' ') + 1)..], out long queued, out _) ? queued / 1e6 : 0d;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int Read(int clock, out Moment time);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Moment
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
