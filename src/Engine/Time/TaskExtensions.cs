namespace Drovane.Engine;

public static class TaskExtensions
{
    /// <summary>Lets a task run on without waiting for it; an error is logged once, the end of a lifetime is none.</summary>
    public static void WrapErrors(this Task task) => _ = Watch(task);

    // Not async void: a test would wait for it, even when nothing steps the world any more.
    private static async Task Watch(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Whoever waited is gone.
        }
        catch (Exception error)
        {
            Log.Error("A task that nobody awaits failed", error);
        }
    }
}
