using System.Collections.Concurrent;
using Newtonsoft.Json;

namespace Drovane.Services;

/// <summary>A file in the data folder with one event a line. It stays on this machine.</summary>
public sealed class EventFile(string name)
{
    private const long MaxBytes = 4_000_000;

    private static readonly ConcurrentQueue<(string File, string Line)> Waiting = [];
    private static readonly Lock Writing = new();

    static EventFile()
    {
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => WriteAll();
        AppDomain.CurrentDomain.UnhandledException += static (_, _) => WriteAll();
    }

    public string FilePath { get; } = Path.Combine(Machine.DataFolder, $"Events.{name}.txt");

    public string? UserId { get; set; }

    /// <summary>No step waits for the disk.</summary>
    public void Write(string eventName, IReadOnlyDictionary<string, object?>? parameters = null)
    {
        var line = JsonConvert.SerializeObject(new { Time = Time.Clock.UtcNow, UserId, Event = eventName, Parameters = parameters });
        Waiting.Enqueue((FilePath, line));
        PoolWork.Run(WriteAll).WrapErrors();
    }

    // Whoever comes first takes all that wait, so they stay in order.
    private static bool WriteAll()
    {
        lock (Writing)
            while (Waiting.TryDequeue(out var next))
                Append(next.File, next.Line);
        return true;
    }

    private static void Append(string file, string line)
    {
        try
        {
            if (new FileInfo(file) is { Exists: true, Length: > MaxBytes })
                File.Move(file, file + ".old", overwrite: true);
            File.AppendAllLines(file, [line]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"EventFile: {Path.GetFileName(file)} can't be written: {error.Message}");
        }
    }
}
