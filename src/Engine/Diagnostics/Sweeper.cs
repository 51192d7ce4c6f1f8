namespace Drovane.Engine;

/// <summary>
/// Collects unused objects in steps that have time left. Else the collector stops the game when memory is used up, which is while a
/// screen opens and takes its time already.
/// </summary>
public static class Sweeper
{
    // A collection takes as long as what survives it: many small ones are not felt.
    private const long Due = 1024 * 1024;

    // The more there is to collect, the busier a step may be.
    private const double BusyMs = 4d;

    // So often a sweep also takes what survived the ones before. Else that would pile up, and the collector go through all of it at once.
    private const int SweepsUntilDeepOne = 4;

    // A program without this setting may allocate so much that the collector hardly ever stops it.
    private static readonly bool IsNeeded = AppContext.GetData("System.GC.Gen0MaxBudget") is not null;

    private static int _collections;
    private static long _allocatedBefore;
    private static int _sweeps;

    /// <summary>Collects all of them, for which the game stops for up to a tenth of a second: only where nobody sees it.</summary>
    public static void SweepUnseen()
    {
        if (IsNeeded)
            GC.Collect();
    }

    /// <summary>Collects the recent ones: some milliseconds, more after much has been made.</summary>
    public static void SweepRecent()
    {
        if (IsNeeded)
            GC.Collect(1);
    }

    internal static void Sweep(double millisecondsSoFar)
    {
        if (!IsNeeded)
            return;

        if (GC.CollectionCount(0) is var collections && collections != _collections)
            (_collections, _allocatedBefore) = (collections, GC.GetTotalAllocatedBytes());
        else if (GC.GetTotalAllocatedBytes() - _allocatedBefore is var allocated && allocated > Due
            && millisecondsSoFar < BusyMs * allocated / Due)
        {
            // Now and then the collector goes through all objects on a thread of its own. A blocking call would wait for its end.
            GC.Collect(++_sweeps % SweepsUntilDeepOne == 0 ? 1 : 0, GCCollectionMode.Forced, blocking: false);
        }
    }
}
