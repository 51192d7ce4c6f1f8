namespace Drovane.GameTests;

public sealed class ContentTests
{
    [Fact]
    public void All_content_is_sound()
    {
        using var world = new Headless();
        var texts = new LocalizationReaderPo().ReadTexts("en-US", new LocalizationProviderResources().LoadLanguageOnDevice("en-US"));
        Content.HasText = id => texts.ContainsKey(id) || texts.ContainsKey(id + ".other");
        Assert.NotEmpty(Assets.All("Sprite"));
        var faults = Content.Check();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
