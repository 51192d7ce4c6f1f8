namespace Drovane.Foundation;

/// <summary>Components that load something first. None of them updates before all are done.</summary>
public abstract class AsyncSceneBehaviour : Component
{
    private static readonly HashSet<AsyncSceneBehaviour> Loading = [];

    public static bool AllLoaded => Loading.Count == 0;

    public static void AddLoading(AsyncSceneBehaviour component) => Loading.Add(component);

    public static void RemoveLoading(AsyncSceneBehaviour component) => Loading.Remove(component);

    public static bool ContainsLoading(AsyncSceneBehaviour component) => Loading.Contains(component);

    protected virtual Task StartAsync() => Task.CompletedTask;

    protected virtual void UpdateWhenReady() { }

    protected override void OnCreated() => AddLoading(this);

    protected override void OnStart() => LoadAsync().WrapErrors();

    protected override void OnUpdate(float seconds)
    {
        if (AllLoaded)
            UpdateWhenReady();
    }

    protected override void OnDestroyed() => RemoveLoading(this);

    private async Task LoadAsync()
    {
        try
        {
            await StartAsync();
        }
        finally
        {
            // One that fails must not hold up the others for ever.
            RemoveLoading(this);
        }
    }
}
