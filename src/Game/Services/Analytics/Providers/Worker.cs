using System.Text;
using Newtonsoft.Json;

namespace Drovane.Services;

/// <summary>Sends events to the server one at a time, the oldest first. What is left waits in a file for the next start.</summary>
public sealed class Worker
{
    public const string ZazivezadoQueueFull = "ZazivezadoQueueFull";

    private const int Capacity = 501;
    private const float RetrySeconds = 1f;

    private static readonly JsonSerializerSettings TextsAsTheyAre = new() { DateParseHandling = DateParseHandling.None };

    private readonly Queue<string> _queue = [];
    private readonly string _saveFilePath = Path.Combine(Machine.DataFolder, "Zazivezado.txt");
    private bool _isSending;
    private bool _paused;

    public static Worker Start()
    {
        var worker = new Worker();
        worker.LoadQueue();
        worker.Release();
        return worker;
    }

    public void AddToQueue(string payload)
    {
        if (_queue.Count < Capacity)
        {
            _queue.Enqueue(payload.ReplaceLineEndings(""));
            Release();
        }
        else if (Maybe.PlayerPrefs is { } preferences && !preferences.GetBool(ZazivezadoQueueFull))
        {
            preferences.SetBool(ZazivezadoQueueFull, true);
            preferences.Save();
        }

        // The last events of a session may come after the word that it ends.
        if (_paused)
            SaveQueue();
    }

    public void OnApplicationPause(bool state)
    {
        _paused = state;
        if (state)
            SaveQueue();
        else
            Release();
    }

    private void LoadQueue()
    {
        var text = SafeFile.Read(_saveFilePath, Encoding.UTF8.GetString) ?? "";
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            _queue.Enqueue(line);
    }

    private void SaveQueue()
    {
        try
        {
            SafeFile.Write(_saveFilePath, Encoding.UTF8.GetBytes(string.Join('\n', _queue)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            S.Log.Warning($"Zazivezado error: {error.Message}");
        }
    }

    private void Release()
    {
        if (!_isSending)
            QueueWorker().WrapErrors();
    }

    // Never in the step that made the event: that one has a command and a save to get through.
    private async Task QueueWorker()
    {
        _isSending = true;
        await Wait.Frame;
        while (!_paused && _queue.TryPeek(out var payload))
        {
            var isDone = await TrySend(payload);
            if (isDone)
                _queue.Dequeue();
            await (isDone ? Wait.Frame : Wait.Real(RetrySeconds));
        }

        _isSending = false;
    }

    private static async Task<bool> TrySend(string payload)
    {
        if (S.Nakama is not { ServiceReady: true } server)
            return false;
        // A damaged line would hold up all behind it for ever.
        if (Parse(payload) is not { } parameters)
            return true;

        try
        {
            return await server.CallRpc("receive_analytics_event", parameters, encryptPayload: true) is not null;
        }
        catch (Exception error)
        {
            S.Log.Warning($"Zazivezado error: {error.Message}");
            return false;
        }
    }

    private static Dictionary<string, object?>? Parse(string payload)
    {
        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, object?>>(payload, TextsAsTheyAre);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
