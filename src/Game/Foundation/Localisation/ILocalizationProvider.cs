namespace Drovane.Foundation;

/// <summary>Where language files come from.</summary>
public interface ILocalizationProvider
{
    /// <summary>The codes of all languages that can be had now.</summary>
    Task<string[]> GetAvailableLanguagesAsync();

    /// <summary>The whole language file.</summary>
    Task<string> LoadLanguageAsync(string code);

    /// <summary>The codes of all languages that can be had without a network.</summary>
    string[] GetAvailableLanguagesOnDevice();

    string LoadLanguageOnDevice(string code);
}

/// <summary>Understands one form of language file.</summary>
public interface ILocalizationReader
{
    /// <summary>Texts by id.</summary>
    Dictionary<string, string> ReadTexts(string languageCode, string data);
}
