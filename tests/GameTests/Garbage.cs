namespace Drovane.GameTests;

internal static class Garbage
{
    /// <summary>
    /// Bytes that the work leaves behind each time. What happens once beside it, such as the end of an earlier test's saving, does not
    /// count.
    /// </summary>
    public static long LeftBy(Action work) => Enumerable.Range(0, 3).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
