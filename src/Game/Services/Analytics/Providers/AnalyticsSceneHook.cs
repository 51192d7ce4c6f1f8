namespace Drovane.Services;

/// <summary>Tells the queue of server events when the game pauses and ends.</summary>
public sealed class AnalyticsSceneHook : Component
{
    private Worker? _worker;

    public void SetWorker(Worker worker) => _worker = worker;

    protected override void OnAppPause(bool paused) => _worker?.OnApplicationPause(paused);

    protected override void OnAppQuit() => _worker?.OnApplicationPause(true);
}
