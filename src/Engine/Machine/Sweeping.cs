using System.Runtime;

namespace Drovane.Engine;

/// <summary>Has unused objects collected while the screen is covered, so that nothing that moves is ever stopped for it.</summary>
public static class Sweeping
{
    // A player who opens one screen after the other fills that in about ten minutes.
    private const long Room = 128L << 20;

    private static long _bytesAtLast = long.MinValue;

    /// <summary>Off for a program in which nobody watches: it is faster when the runtime chooses the moment.</summary>
    public static bool IsOn { get; set; }

    /// <summary>Takes about a tenth of a second, but only once half of the room has been filled.</summary>
    public static void SweepIfDue()
    {
        var isOpen = GCSettings.LatencyMode == GCLatencyMode.NoGCRegion;
        if (!IsOn || (isOpen && GC.GetTotalAllocatedBytes() < _bytesAtLast + Room / 2))
            return;

        try
        {
            if (isOpen)
                GC.EndNoGCRegion();
            GC.Collect();
            GC.TryStartNoGCRegion(Room);
        }
        catch (InvalidOperationException)
        {
            // Another thread has just filled the rest. The runtime goes on by itself until the next time.
        }
        _bytesAtLast = GC.GetTotalAllocatedBytes();
    }
}
