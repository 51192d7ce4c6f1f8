using Newtonsoft.Json;

namespace Drovane.Foundation;

/// <summary>
/// What whoever publishes the game decides: hosts, keys and addresses. They stand in settings.json beside the program.
/// An environment variable takes precedence (DROVANE_ENCRYPTION_KEY for "Encryption.Key"), so secrets need no file.
/// </summary>
public static class Settings
{
    private const string FileName = "settings.json";
    private static readonly Lazy<Dictionary<string, string>> Stored = new(Load);

    public static string Get(string key, string defaultValue = "") =>
        Environment.GetEnvironmentVariable("DROVANE_" + key.Replace('.', '_').ToUpperInvariant())
        ?? Stored.Value.GetValueOrDefault(key, defaultValue);

    private static Dictionary<string, string> Load()
    {
        var file = Path.Combine(AppContext.BaseDirectory, FileName);
        try
        {
            return JsonSerialization.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Error($"Settings: {FileName} can't be read", error);
            return [];
        }
    }
}
