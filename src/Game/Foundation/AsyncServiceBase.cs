namespace Drovane.Foundation;

/// <summary>
/// A service that takes a while to get ready. The start-up awaits <see cref="InitializeAsync"/> and then calls
/// <see cref="InitializeMain"/> or awaits <see cref="InitializeMainAsync"/>.
/// </summary>
public abstract class AsyncServiceBase : IService
{
    private Task? _task;

    /// <summary>The loading bar that this service moves on, if any.</summary>
    public ILoadingProgress? Progress { get; set; }

    /// <summary>Why the last initialisation failed.</summary>
    public Exception? Error { get; private set; }

    /// <summary>The initialisation has ended, well or not.</summary>
    public virtual bool ServiceReady => _task is { IsCompleted: true };

    public abstract bool DestroyOnReload { get; }

    public abstract void Reload();

    public abstract void Destroy();

    public async Task InitializeAsync()
    {
        Error = null;
        try
        {
            _task = InternalInitializeAsync();
            await _task;
        }
        catch (Exception error)
        {
            Error = error;
            throw;
        }
    }

    public abstract void InitializeMain();

    public virtual Task InitializeMainAsync() => Task.CompletedTask;

    protected virtual Task InternalInitializeAsync() => Task.CompletedTask;

    /// <summary>Moves the loading bar on. Any thread may call it.</summary>
    protected void TickProgress(int count) => MainThread.Post(() => Progress?.Tick(count));
}
