using Newtonsoft.Json;

namespace Drovane.Services;

/// <summary>A file in the data folder with one event a line. It stays on this machine.</summary>
public sealed class EventFile(string name)
{
    private const long MaxBytes = 4_000_000;

    public string FilePath { get; } = Path.Combine(Machine.DataFolder, $"Events.{name}.txt");

    public string? UserId { get; set; }

    public void Write(string eventName, IReadOnlyDictionary<string, object?>? parameters = null)
    {
        var line = JsonConvert.SerializeObject(new { Time = Time.Clock.UtcNow, UserId, Event = eventName, Parameters = parameters });
        try
        {
            if (new FileInfo(FilePath) is { Exists: true, Length: > MaxBytes })
                File.Move(FilePath, FilePath + ".old", overwrite: true);
            File.AppendAllLines(FilePath, [line]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            S.Log.Warning($"EventFile: {name} can't be written: {error.Message}");
        }
    }
}
