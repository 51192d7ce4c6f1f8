using System.Globalization;

namespace Drovane.Engine;

/// <summary>
/// Collects unused objects in steps that have time left. Else the collector stops the game when memory is used up, which is while a
/// screen opens and takes its time already.
/// </summary>
internal static class Sweeper
{
    private const double BusyMs = 4d;

    // Half of what may be allocated before the collector comes by itself. Where that isn't limited, it comes so rarely that it may.
    private static readonly long Due =
        long.TryParse($"{AppContext.GetData("System.GC.Gen0MaxBudget")}", CultureInfo.InvariantCulture, out var budget) ? budget / 2
        : long.MaxValue;

    private static int _collections;
    private static long _allocatedBefore;

    public static void Sweep(double millisecondsSoFar)
    {
        if (GC.CollectionCount(0) is var collections && collections != _collections)
            (_collections, _allocatedBefore) = (collections, GC.GetTotalAllocatedBytes());
        else if (millisecondsSoFar < BusyMs && GC.GetTotalAllocatedBytes() - _allocatedBefore > Due)
            GC.Collect(0);
    }
}
