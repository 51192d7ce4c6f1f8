using System.Globalization;

namespace Drovane.GameTests.Foundation;

public sealed class LocalizationTests : IDisposable
{
    private const string English = """
        msgid ""
        msgstr ""

        # A comment
        msgid "Coins"
        msgstr "{0} coins"
        msgid "Coins.one"
        msgstr "One coin"
        msgid "Coins.zero"
        msgstr "No coins"
        msgid "Gems"
        msgstr "{0} \"gems\"\n"
        msgid "Gems"
        msgstr "again"
        msgid "Broken"
        msgstr "C:\q"
        msgid "Braces"
        msgstr "{0"
        """;

    private readonly QuietWorld _world = new();
    private readonly CultureInfo _uiCultureBefore = CultureInfo.CurrentUICulture;
    private readonly Localization _texts;

    public LocalizationTests()
    {
        _world.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        _texts = new Localization(new Files(), new LocalizationReaderPo());
    }

    public void Dispose()
    {
        CultureInfo.CurrentUICulture = _uiCultureBefore;
        CultureInfo.DefaultThreadCurrentCulture = null;
        _world.Dispose();
    }

    [Fact]
    public void First_number_chooses_the_form()
    {
        _texts.InitializeWithLocalData();
        Assert.Equal("No coins", _texts.GetText("Coins"));
        Assert.Equal("No coins", _texts.GetText("Coins", "many"));
        Assert.Equal("No coins", _texts.GetText("Coins", 0));
        Assert.Equal("One coin", _texts.GetText("Coins", -1L));
        Assert.Equal("2.5 coins", _texts.GetText("Coins", 2.5f));
        Assert.Equal("9999 coins", _texts.GetText("Coins", 9999));
        Assert.Equal("12,345 coins", _texts.GetText("Coins", 12345));
        Assert.Equal("12,345.50 coins", _texts.GetText("Coins", 12345.5f));
        Assert.Equal("0 \"gems\"\n", _texts.GetText("Gems", 0));
        Assert.Equal("{0} \"gems\"\n", _texts.GetTextWithDefaultValue("Gems", ""));
        Assert.Equal(["LocalizationReaderPo: Duplicate key. Key: Gems"], _world.Errors);
    }

    [Fact]
    public void Faulty_texts_are_logged()
    {
        Assert.Equal("", _texts.GetText("Coins"));
        _texts.InitializeWithLocalData();
        _world.Errors.Clear();

        Assert.Equal(("", 0), (_texts.GetText("Missing", false), _world.Errors.Count));
        Assert.Equal(("", 1), (_texts.GetText("Missing"), _world.Errors.Count));
        Assert.Equal(("C:\\q", 2), (_texts.GetText("Broken"), _world.Errors.Count));
        Assert.Equal(("", 3), (_texts.GetText("Braces", 1), _world.Errors.Count));
    }

    [Theory]
    [InlineData("de-AT", "de-DE")]
    [InlineData("zh-HK", "en-US")]      // traditional Chinese, which isn't there
    [InlineData("zh-CN", "zh-CN")]
    [InlineData("fi-FI", "en-US")]
    public void System_language_is_taken_once(string system, string expected)
    {
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(system);
        _texts.InitializeWithLocalData();
        Assert.Equal(expected, _texts.GetCurrentLanguage());

        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        Assert.Equal(expected, new ConcurrentPlayerPrefs().GetString("Language"));
        Assert.Equal(expected, _texts.GetCurrentLanguage());
    }

    [Fact]
    public async Task Other_language_needs_a_reload()
    {
        await _texts.InitializeAsync();
        Assert.False(_texts.DestroyOnReload);

        _texts.SetLanguage("xx-XX");
        Assert.Single(_world.Errors, "Localization/SetLanguage: language 'xx-XX' not available.");
        _texts.SetLanguage("de-DE");
        Assert.True(_texts.DestroyOnReload);
        Assert.Equal("One coin", _texts.GetText("Coins", 1));
    }

    [Theory]
    [InlineData("de-DE", "Hallo")]
    [InlineData("ja-JP", "Hello")]
    public async Task Text_in_many_languages(string language, string expected)
    {
        _texts.SetLanguage(language);
        await _texts.InitializeAsync();
        Assert.Equal(expected, _texts.GetLocalizationFromString(" <de-DE>Hallo</de-DE>\n<en-US>Hello</en-US>"));
        Assert.Equal("Plain", _texts.GetLocalizationFromString("Plain"));
    }

    [Fact]
    public void Overlay_adds_texts_but_changes_none()
    {
        _texts.InitializeWithLocalData();
        _texts.MergeLiveOpsGameData("""{"LiveEvents":[],"Localization":{"Coins.one":"Changed","Event":"New"}}""");
        Assert.Equal(("One coin", "New"), (_texts.GetText("Coins", 1), _texts.GetText("Event")));
    }

    [Theory]
    [InlineData("de-DE", "Hallo", "Bye")]       // the row ends before the column: English serves
    [InlineData("fr-FR", null, null)]           // not finished
    [InlineData("xx-XX", null, null)]
    public void Sheet_has_a_column_for_each_language(string language, string? first, string? second)
    {
        var rows = Drovane.Data.Csv.Read("id,en-US,fr-FR,de-DE\n,x,,X \nA,Hello,Salut,Hallo\nB,Bye\nA,again,again,again\n");
        var texts = LocalizationReaderCsv.ReadTexts(language, rows, "en-US");
        Assert.Equal((first, second), (texts.GetValueOrDefault("A"), texts.GetValueOrDefault("B")));
    }

    private sealed class Files : ILocalizationProvider
    {
        public Task<string[]> GetAvailableLanguagesAsync() => Task.FromResult(GetAvailableLanguagesOnDevice());

        public Task<string> LoadLanguageAsync(string code) => Task.FromResult(English);

        public string[] GetAvailableLanguagesOnDevice() => ["en-US", "de-DE", "zh-CN"];

        public string LoadLanguageOnDevice(string code) => English;
    }
}
