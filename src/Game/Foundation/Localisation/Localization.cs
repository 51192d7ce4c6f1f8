using System.Globalization;

namespace Drovane.Foundation;

/// <summary>
/// Holds the texts of one language. The language is chosen once, from the system's; another choice counts from the next
/// game reload on, which then makes this service anew.
/// </summary>
public sealed partial class Localization(ILocalizationProvider provider, ILocalizationReader localizationReader)
    : AsyncServiceBase, ILocalization
{
    private const string RefreshEventId = "CachedLocalization";
    private const string LanguagePreference = "Language";
    private const string DefaultLanguage = "en-US";

    private Dictionary<string, string>? _texts;
    private string? _currentLanguage;

    public LanguageDefinition[] Languages { get; } =
    [
        new(DefaultLanguage, "English"),
        new("de-DE", "Deutsch"),
        new("es-ES", "Español"),
        new("fr-FR", "Français"),
        new("it-IT", "Italiano"),
        new("ja-JP", "日本語"),
        new("ko-KR", "한국어"),
        new("pt-BR", "Português"),
        new("ru-RU", "русский"),
        new("tr-TR", "Türkçe"),
        new("zh-CN", "简体中文"),
        new("zh-TW", "繁體中文"),
    ];

    public int NumberLanguagesAvailable { get; private set; }

    public override bool ServiceReady => _texts is not null;

    public override bool DestroyOnReload => GetCurrentLanguage() != _currentLanguage;

    public override void Reload() { }

    public override void Destroy() { }

    public override void InitializeMain() { }

    /// <summary>Takes the texts that are on this computer, so that the first screens have some.</summary>
    public void InitializeWithLocalData()
    {
        MarkAvailable(provider.GetAvailableLanguagesOnDevice());
        LoadLanguageOnDevice(GetCurrentLanguage());
    }

    /// <summary>The last complete initialisation is more than a day old.</summary>
    public static bool HasCacheExpired() => PlayerPrefHelpers.HasEventExpired(RefreshEventId, TimeSpan.FromDays(1));

    public LanguageDefinition? GetLanguageDefinition(string languageCode) =>
        Array.Find(Languages, language => language.Code == languageCode);

    public LanguageDefinition? GetCurrentLanguageDefinition() => GetLanguageDefinition(GetCurrentLanguage());

    public string GetCurrentLanguage()
    {
        // There are none when the start-up fails at its very beginning, and even then the player is told why.
        if (Maybe.PlayerPrefs?.GetString(LanguagePreference) is { Length: > 0 } chosen)
            return chosen;

        var system = CultureInfo.GetCultureInfo(Machine.Language);
        var code = Array.Find(Languages, language => language.Available && language.Suits(system))?.Code ?? DefaultLanguage;
        Log.Info($"Localization: the system speaks {system.Name}, the game {code}");
        Choose(code);
        return code;
    }

    public void SetLanguageAvailable(string languageCode, bool available)
    {
        if (GetLanguageDefinition(languageCode) is { } language)
            language.Available = available;
    }

    public void SetLanguage(string languageCode)
    {
        if (GetLanguageDefinition(languageCode) is null)
            S.Log.Error($"Localization/SetLanguage: language '{languageCode}' not available.");
        else
            Choose(languageCode);
    }

    public async Task LoadLanguage(string languageCode) => UseTexts(languageCode, await provider.LoadLanguageAsync(languageCode));

    public void LoadLanguageOnDevice(string languageCode) => UseTexts(languageCode, provider.LoadLanguageOnDevice(languageCode));

    /// <summary>Adds the texts that the live-ops overlay brings. Texts that are there already stay.</summary>
    public void MergeLiveOpsGameData(string? json)
    {
        if (string.IsNullOrEmpty(json) || _texts is null)
            return;

        foreach (var (id, text) in JsonSerialization.DeserializeObject<LiveOpsTexts>(json)?.Localization ?? [])
            if (!_texts.TryAdd(id, text))
                Log.Warning($"Localization: the overlay's text '{id}' exists already and is dropped");
    }

    protected override async Task InternalInitializeAsync()
    {
        MarkAvailable(await provider.GetAvailableLanguagesAsync());
        TickProgress(1);
        _currentLanguage = GetCurrentLanguage();
        await LoadLanguage(_currentLanguage);
        TickProgress(1);
        PlayerPrefHelpers.RefreshEvent(RefreshEventId);
    }

    private static void Choose(string code)
    {
        Maybe.PlayerPrefs?.SetString(LanguagePreference, code);
        Maybe.PlayerPrefs?.Save();
    }

    private void MarkAvailable(string[] codes)
    {
        foreach (var code in codes)
            SetLanguageAvailable(code, true);
        NumberLanguagesAvailable = codes.Length;
    }

    private void UseTexts(string languageCode, string data)
    {
        _texts = localizationReader.ReadTexts(languageCode, data);
        Label.Translate = static (id, args) => Maybe.Localization?.GetText(id, [.. args]) ?? id;
        // Numbers in texts are grouped as the language does it.
        if (GetLanguageDefinition(languageCode) is not null)
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo(languageCode);
    }

    private sealed class LiveOpsTexts
    {
        public Dictionary<string, string>? Localization { get; set; }
    }
}
