namespace Drovane.Foundation.Localisation;

/// <summary>The language files that come with the game.</summary>
public sealed class LocalizationProviderResources(string localResourceDirectory, string fileExtension) : ILocalizationProvider
{
    private readonly string[] _languages =
        JsonSerialization.DeserializeObjectFromResources<string[]>(Path.Combine(localResourceDirectory, "Languages")) ?? ["en-US"];

    public Task<string[]> GetAvailableLanguagesAsync() => Task.FromResult(_languages);

    public Task<string> LoadLanguageAsync(string code) => Task.FromResult(LoadLanguageOnDevice(code));

    public string[] GetAvailableLanguagesOnDevice() => _languages;

    public string LoadLanguageOnDevice(string code) =>
        Assets.Text(Path.Combine(localResourceDirectory, $"{code}.{fileExtension}"))
        ?? throw new FileNotFoundException($"There are no texts in {code}.");
}
