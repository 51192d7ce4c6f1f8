using Newtonsoft.Json;

namespace Drovane.Services;

/// <summary>Queues the events that the game's own server wants to hear of.</summary>
public sealed class AnalyticsProdiverZazivezado : IAnalyticsProvider, IDisposable
{
    private static readonly string[] DefaultLoggedEvents =
    [
        "gain_currency", "gain_item", "gain_player_xp", "use_currency", "client_error", "unlink_account", "relink_account",
        "start_game", "start_world", "end_world", "open_popup", "close_popup",
    ];

    private readonly Worker _worker = Worker.Start();

    public AnalyticsProdiverZazivezado()
    {
        var holder = new SceneObject("Zazivezado");
        holder.Add(new DontDestroyOnLoad());
        holder.Add(new AnalyticsSceneHook()).SetWorker(_worker);
    }

    public AnalyticsProviderTypes AnalyticsProviderType => AnalyticsProviderTypes.Zazivezado;

    private static string[] LoggedEvents =>
        Maybe.GameData?.GetConfigArray<string>("Zazivezado.LoggedEvents", "") is { Length: > 0 } set
            ? set
            : DefaultLoggedEvents;

    public void Send(string eventName, Dictionary<string, object?>? parameters)
    {
        if (!LoggedEvents.Contains(eventName))
            return;

        parameters ??= [];
        parameters.TryAdd("ClientVersion", Machine.Version);
        parameters.TryAdd("Timestamp", new DateTimeOffset(Time.Clock.UtcNow).ToUnixTimeMilliseconds());
        parameters.TryAdd("EventName", eventName);
        if (eventName == "start_game" && parameters.TryAdd("OS", DeviceFacts.OperatingSystem))
            parameters.TryAdd("Device", DeviceFacts.Model);
        try
        {
            _worker.AddToQueue(JsonConvert.SerializeObject(parameters));
        }
        catch (JsonException error)
        {
            S.Log.Warning($"Zazivezado error: {error}");
        }
    }

    public void SetUserId(string userId)
    {
        if (!S.PlayerPrefs.GetBool(Worker.ZazivezadoQueueFull))
            return;

        // Forgotten first: a queue that is still full takes no report either, and notes it again.
        S.PlayerPrefs.DeleteKey(Worker.ZazivezadoQueueFull);
        S.PlayerPrefs.Save();
        S.Analytics.Error("zazivezado", "queue_full").Send(includePlayerState: false);
    }

    public void Dispose() => _worker.OnApplicationPause(true);
}
