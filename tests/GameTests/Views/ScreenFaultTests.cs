namespace Drovane.GameTests.Views;

public sealed class ScreenFaultTests
{
    // What would only be seen on a player's screen is found by the check.
    [Theory]
    [InlineData("<Label Text='{Nmae}'/>", "(1,18): ToyModel has no property Nmae; did you mean Name?")]
    [InlineData("<Label Text='{Name | Bigger 3}'/>", "(1,18): Bigger takes no String with an argument")]
    [InlineData("<Button Click='Bye'/>", "(1,19): neither ToyModel nor the view has a method Bye with 0 arguments")]
    [InlineData("<Label Key='Button.Okay'/>", "(1,12): no text has the id 'Button.Okay'")]
    [InlineData("<Image Sprite='Glyphs/Coyn'/>", "(1,18): no Sprite is named 'Glyphs/Coyn'; did you mean Glyphs/Coin?")]
    [InlineData("<Toggle><TabView View='ToyMian'/></Toggle>", "(1,20): there is no view named 'ToyMian'")]
    public void The_content_check_finds(string markup, string fault)
    {
        using var world = new Headless();
        Content.HasText = static id => id == "Button.Ok";
        Assets.Add("Faulty/ToyWrong.xml", $"<ToyWrong>{markup}</ToyWrong>");
        var faults = Content.Check("Faulty/");
        Assets.Add("Faulty/ToyWrong.xml", "<ToyWrong/>");
        Assert.Equal(["Faulty/ToyWrong" + fault], faults.Select(f => f.Split(" (Parameter")[0]));
    }
}
