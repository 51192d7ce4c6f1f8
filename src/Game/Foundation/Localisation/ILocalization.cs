namespace Drovane.Foundation;

/// <summary>The game's texts in the player's language, found by dotted ids.</summary>
public interface ILocalization : IService
{
    LanguageDefinition[] Languages { get; }

    int NumberLanguagesAvailable { get; }

    LanguageDefinition? GetLanguageDefinition(string languageCode);

    LanguageDefinition? GetCurrentLanguageDefinition();

    string GetCurrentLanguage();

    void SetLanguageAvailable(string languageCode, bool available);

    /// <summary>Chooses the language. The texts change with the next game reload.</summary>
    void SetLanguage(string languageCode);

    bool TextExist(string textId);

    /// <summary>
    /// The text with the arguments in its places {0}, {1} …. A first argument that is a number also chooses between
    /// the forms id.zero, id.one and id.other. A missing text is empty and logged.
    /// </summary>
    string GetText(string textId, params object?[] args);

    string GetText(string textId, bool showTextNotExist, params object?[] args);

    string GetTextWithDefaultValue(string textId, string defaultValue);

    /// <summary>The player's language out of a text that holds several, each between tags named after its code.</summary>
    string GetLocalizationFromString(string? text);
}
