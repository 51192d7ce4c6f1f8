namespace Drovane.Foundation;

/// <summary>The texts that come with the game: a folder of files for each language.</summary>
public sealed class LocalizationProviderResources : ILocalizationProvider
{
    private const string DefaultLanguage = "en-US";

    private readonly string[] _languages =
        JsonSerialization.DeserializeObjectFromResources<string[]>("Localisation/Languages") ?? [DefaultLanguage];

    public Task<string[]> GetAvailableLanguagesAsync() => Task.FromResult(_languages);

    public Task<string> LoadLanguageAsync(string code) => Task.FromResult(LoadLanguageOnDevice(code));

    public string[] GetAvailableLanguagesOnDevice() => _languages;

    /// <summary>English for a language that the game doesn't come with: its file may belong to an older version.</summary>
    public string LoadLanguageOnDevice(string code) => Read(code) ?? Read(DefaultLanguage)
        ?? throw new FileNotFoundException("The game comes without texts.");

    private static string? Read(string code)
    {
        var folder = $"Localisation/{code}/";
        var texts = Assets.All("Text").Where(id => id.StartsWith(folder, StringComparison.OrdinalIgnoreCase)).Select(Assets.Text).ToArray();
        return texts.Length > 0 ? string.Join('\n', texts) : null;
    }
}
