namespace Drovane.Foundation;

/// <summary>How far the start-up has got.</summary>
public interface ILoadingProgress
{
    /// <summary>0 to 1.</summary>
    float Progress { get; }

    bool IsComplete { get; }

    /// <summary>Lets one waiter through once everything is loaded.</summary>
    SemaphoreSlim Semaphore { get; }

    void Tick(int count);
}

public sealed class LoadingProgress(int maxTicks) : ILoadingProgress
{
    private int _ticks;

    public float Progress { get; private set; }

    public bool IsComplete { get; private set; }

    public SemaphoreSlim Semaphore { get; } = new(0, 1);

    public void Tick(int count)
    {
        _ticks += count;
        Progress = MathF.Min(1f, (float)_ticks / maxTicks);
    }

    public void SetComplete()
    {
        if (IsComplete)
            return;

        IsComplete = true;
        Semaphore.Release();
    }
}
