namespace Drovane.Foundation;

/// <summary>Takes work off the main thread. A headless game does it at once instead: its time won't wait for a thread.</summary>
public static class PoolWork
{
    public static bool IsInline => Time.Clock is ManualClock;

    public static Task<T> Run<T>(Func<T> work) => IsInline ? Task.FromResult(work()) : Task.Run(work);
}
