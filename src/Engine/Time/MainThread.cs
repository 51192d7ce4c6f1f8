using System.Collections.Concurrent;

namespace Drovane.Engine;

/// <summary>Brings work back to the thread that runs the game. Awaited tasks resume through it.</summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> Queue = new();
    private static Thread? _thread;

    public static bool IsCurrent => _thread is null || _thread == Thread.CurrentThread;

    /// <summary>Makes the calling thread the main one.</summary>
    public static void Claim()
    {
        _thread = Thread.CurrentThread;
        SynchronizationContext.SetSynchronizationContext(new Context());
    }

    /// <summary>Gives that up. Until the next claim every thread counts as the main one.</summary>
    internal static void Release() => _thread = null;

    /// <summary>Runs the work on the main thread: at once when already there, else in the next step.</summary>
    public static void Post(Action work)
    {
        if (IsCurrent)
            work();
        else
            Queue.Enqueue((static state => ((Action)state!)(), work));
    }

    /// <summary>Runs the work in the next step, also when called on the main thread, and even while the window is minimised.</summary>
    public static void PostNext(Action work) => Queue.Enqueue((static state => ((Action)state!)(), work));

    /// <summary>Runs the function on the main thread and blocks the calling pool thread until it has answered.</summary>
    public static T Send<T>(Func<T> function)
    {
        if (IsCurrent)
            return function();

        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                answer.SetResult(function());
            }
            catch (Exception error)
            {
                answer.SetException(error);
            }
        });
        return answer.Task.GetAwaiter().GetResult();
    }

    /// <summary>Runs what was posted before this call; work that posts more waits for the next step.</summary>
    public static void Pump()
    {
        for (var left = Queue.Count; left > 0 && Queue.TryDequeue(out var item); left--)
        {
            try
            {
                item.Work(item.State);
            }
            catch (Exception error)
            {
                Log.Error("MainThread: posted work failed", error);
            }
        }
    }

    /// <summary>Forgets work that was posted for a world which is gone.</summary>
    public static void DropPosted() => Queue.Clear();

    private sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback d, object? state) => Queue.Enqueue((d, state));

        public override void Send(SendOrPostCallback d, object? state)
        {
            if (IsCurrent)
                d(state);
            else
                MainThread.Send<object?>(() =>
                {
                    d(state);
                    return null;
                });
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
