namespace Drovane.GameTests.Foundation;

public sealed class ShippedTextsTests : IDisposable
{
    private readonly QuietWorld _world = new();

    public ShippedTextsTests()
    {
        _world.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        S.PlayerPrefs.SetString("Language", "en-US");
        var texts = new Localization(new LocalizationProviderResources(), new LocalizationReaderPo());
        texts.InitializeWithLocalData();
        _world.Add<ILocalization>(texts);
    }

    public void Dispose()
    {
        ServiceLocator.Remove<ICountriesService>();
        _world.Dispose();
    }

    [Fact]
    public void Every_text_has_one_id_and_can_be_shown()
    {
        var provider = new LocalizationProviderResources();
        foreach (var language in provider.GetAvailableLanguagesOnDevice())
            foreach (var id in new LocalizationReaderPo().ReadTexts(language, provider.LoadLanguageOnDevice(language)).Keys)
                S.Localization.GetTextWithDefaultValue(id, "");
        Assert.Empty(_world.Errors);
    }

    [Theory]
    [InlineData(59_001, "1m")]
    [InlineData(3_600_000, "1h")]
    [InlineData(90_061_000, "1d 1h")]
    [InlineData(86_460_000, "1d")]
    [InlineData(61_000, "1m 1s")]
    [InlineData(0, "")]
    public void Durations(long milliseconds, string expected) => Assert.Equal(expected, TimeHelpers.FormatTime(milliseconds));

    [Theory]
    [InlineData(3_661_000, "01:01:01", "01:01:01.000")]
    [InlineData(58_001, "00:59", "00:58.001")]
    [InlineData(90_000_000, "01:00:00", "01:00:00.000")]
    public void Watch(long milliseconds, string expected, string exact)
    {
        Assert.Equal(expected, TimeHelpers.FormatTimeWatch(milliseconds));
        Assert.Equal(exact, TimeHelpers.FormatTimeWatchWithMilliseconds(milliseconds));
    }

    [Theory]
    [InlineData(-5, "Just now")]
    [InlineData(60, "1 minute ago")]
    [InlineData(7200, "2 hours ago")]
    [InlineData(172_799, "1 day ago")]
    [InlineData(31_535_999, "12 months ago")]
    [InlineData(63_072_000, "2 years ago")]
    public void Past(long secondsAgo, string expected)
    {
        var now = new DateTimeOffset(_world.Clock.UtcNow).ToUnixTimeSeconds();
        Assert.Equal(expected, TimeHelpers.FormatTimeAgo(now - secondsAgo));
    }

    [Fact]
    public void Regions_lead_the_countries()
    {
        var countries = S.CountriesService;
        Assert.Equal(["Anywhere", "International", "Afghanistan"], countries.CountriesNames.Take(3));
        Assert.Equal(("ANY", "FI", null), (countries.GetCode("Anywhere"), countries.GetCode("Finland"), countries.GetCode("Atlantis")));
        Assert.Equal("Finland", countries.GetName("FI"));
        Assert.Same(countries, S.CountriesService);
    }
}
