namespace Drovane.Foundation;

/// <summary>Takes texts from files in a folder, each named after its language: for tools.</summary>
public sealed class LocalizationLocalFile(string directory) : ILocalizationProvider
{
    public Task<string[]> GetAvailableLanguagesAsync() => Task.FromResult(GetAvailableLanguagesOnDevice());

    public Task<string> LoadLanguageAsync(string code) => Task.FromResult(LoadLanguageOnDevice(code));

    public string[] GetAvailableLanguagesOnDevice() => [.. Directory.GetFiles(directory).Select(file => Path.GetFileName(file))];

    public string LoadLanguageOnDevice(string code) => File.ReadAllText(Path.Combine(directory, code));
}
