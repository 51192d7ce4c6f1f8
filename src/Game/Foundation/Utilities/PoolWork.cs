namespace Drovane.Foundation;

/// <summary>Takes work off the main thread. A headless game does it at once instead: its time won't wait for a thread.</summary>
public static class PoolWork
{
    /// <summary>Can be turned off to measure what a step costs a player, who has a thread for everything else.</summary>
    public static bool IsInline { get => field && Time.Clock is ManualClock; set; } = true;

    public static Task<T> Run<T>(Func<T> work) => IsInline ? Task.FromResult(Perf.Aside(work)) : Task.Run(work);

    public static Task<T> Run<T>(Func<Task<T>> work) => IsInline ? Perf.Aside(work) : Task.Run(work);
}
