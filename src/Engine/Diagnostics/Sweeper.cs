using System.Globalization;

namespace Drovane.Engine;

/// <summary>
/// Collects unused objects in steps that have time left. Else the collector stops the game when memory is used up, which is while a
/// screen opens and takes its time already.
/// </summary>
public static class Sweeper
{
    // The more there is to collect, the busier a step may be.
    private const double BusyMs = 4d;

    // Half of what may be allocated before the collector comes by itself. Where that isn't limited, it comes so rarely that it may.
    private static readonly long Due =
        long.TryParse($"{AppContext.GetData("System.GC.Gen0MaxBudget")}", CultureInfo.InvariantCulture, out var budget) ? budget / 2
        : long.MaxValue;

    private static int _collections;
    private static long _allocatedBefore;

    /// <summary>Collects all of them, for which the game stops for up to a tenth of a second: only where nobody sees it.</summary>
    public static void SweepUnseen()
    {
        if (Due < long.MaxValue)
            GC.Collect();
    }

    internal static void Sweep(double millisecondsSoFar)
    {
        if (GC.CollectionCount(0) is var collections && collections != _collections)
            (_collections, _allocatedBefore) = (collections, GC.GetTotalAllocatedBytes());
        else if (GC.GetTotalAllocatedBytes() - _allocatedBefore is var allocated && allocated > Due
            && millisecondsSoFar < BusyMs * allocated / Due)
        {
            GC.Collect(0, GCCollectionMode.Forced, blocking: false);
        }
    }
}
