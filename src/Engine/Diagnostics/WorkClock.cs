using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Drovane.Engine;

/// <summary>
/// Tells how long this thread has worked. What other programs do on the machine meanwhile doesn't count, where the system can tell.
/// </summary>
public static class WorkClock
{
    private const int OfThisThread = 3;

    public static double Ms => OperatingSystem.IsLinux() && Read(OfThisThread, out var time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int Read(int clock, out Moment time);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Moment
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
