namespace Drovane.GameTests;

public sealed class ContentTests
{
    [Fact]
    public void All_content_is_sound()
    {
        using var world = new Headless();
        Assert.NotEmpty(Assets.All("Sprite"));
        Assert.Empty(Content.Check());
    }
}
