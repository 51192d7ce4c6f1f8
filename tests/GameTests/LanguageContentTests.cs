namespace Drovane.GameTests;

public sealed class LanguageContentTests
{
    [Fact]
    public void Every_offered_language_is_whole()
    {
        var faults = new LocalizationProviderResources().GetAvailableLanguagesOnDevice().SelectMany(TranslationCheck.Run).ToList();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Theory]
    [InlineData("Gift", "A gift", "Gift", "Ein Geschenk")]
    [InlineData("Gift", "A gift", "Present", "Ein Geschenk", "de: Gift is missing", "de: Present is no English text")]
    [InlineData("Gift", "A gift", "Gift", "", "de: Gift is missing")]
    [InlineData("Gift", "<b>{0}</b> and {1}", "Gift", "{1} und <b>{0}</b>")]
    [InlineData("Gift", "{0} gifts", "Gift", "{O} Geschenke", "de: Gift has {O} where English has {0}")]
    [InlineData("Gift", "{0} gifts", "Gift", "{0 Geschenke", "de: Gift has { where English has {0}")]
    public void Translations_keep_ids_and_placeholders(
        string id, string english, string translatedId, string translated, params string[] faults) =>
        Assert.Equal(faults, TranslationCheck.Compare("de", new() { [id] = english }, new() { [translatedId] = translated }));

    [Theory]
    [InlineData("Gifts.one", "Ein Geschenk", true)]
    [InlineData("Gifts.one", "{0} Geschenk", true)]
    [InlineData("Gifts.one", "{1} Geschenk", false)]
    [InlineData("Gifts.few", "{0} Geschenke", false)]
    public void Translations_may_tell_more_numbers_apart(string id, string text, bool sound) =>
        Assert.Equal(sound, !TranslationCheck.Compare("de", new() { ["Gifts"] = "{0} gifts" },
            new() { ["Gifts"] = "{0} Geschenke", [id] = text }).Any());
}
