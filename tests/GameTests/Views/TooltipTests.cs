namespace Drovane.GameTests.Views;

public sealed class TooltipTests : IDisposable
{
    private readonly TestScreens _screens = new();

    public void Dispose() => _screens.Dispose();

    // A box of 400 x 100 with a tail of 30, on a screen of 1920 x 1080.
    [Theory]
    [InlineData(960, 540, UiAlignement.None, 760, 390, 0.5, 1)]         // below its trigger
    [InlineData(960, 60, UiAlignement.None, 760, 110, 0.5, 0)]          // no room below: above
    [InlineData(1900, 540, UiAlignement.None, 1504, 390, 0.935, 1)]     // pushed in from the edge; the tail stays on the box
    [InlineData(960, 540, UiAlignement.Bottom, 760, 590, 0.5, 0)]
    [InlineData(960, 540, UiAlignement.Left, 1010, 490, 0, 0.5)]
    [InlineData(960, 540, UiAlignement.Right, 510, 490, 1, 0.5)]
    public void A_tooltip_stands_beside_its_trigger_and_on_the_screen(
        float x, float y, UiAlignement side, float left, float bottom, float tailX, float tailY)
    {
        var place = TooltipPlace.Find(Box.Around(new(x, y), new(40f)), new(400f, 100f), 30f, side, new(1920f, 1080f), 16f, 26f);
        Assert.Equal((left, bottom), (place.Corner.X, place.Corner.Y));
        Assert.Equal((tailX, tailY), (MathF.Round(place.TailAt.X, 3), place.TailAt.Y));
    }

    [Fact]
    public void A_tooltip_opens_by_a_click_and_closes_by_the_next()
    {
        TestScreens.Layout<ToyMain>(content: """<Button Name="Help" Width="80" Height="80"><TooltipTrigger Text="It helps."/></Button>""");
        var view = _screens.Manager.Open<ToyMain>(new ToyModel())!;
        var world = _screens.World;
        world.Step(2);
        world.Input.Click(view.Object.Child("Help")!.Require<Button>().Area.Center);
        world.Step(5);
        var tooltip = Scenes.First<Tooltip>();
        Assert.Equal("It helps.", tooltip!.Text!.Text);

        world.Input.Click(new(10f, 10f));
        world.Step(5);
        Assert.False(tooltip.IsAlive);
    }

    [Fact]
    public void Who_steers_by_keys_is_told_about_the_focus_alone_until_he_takes_the_mouse()
    {
        TestScreens.Layout<ToyMain>("""FirstFocus="#Go" """, """
            <Button Name="Help" Width="80" Height="80"><TooltipTrigger Text="It helps."/></Button>
            <Button Name="Go" X="300" Width="80" Height="80"/>
            """);
        var world = _screens.World;
        world.Input.Pointer = Screen.CanvasSize / 2f;
        world.Step(2);
        world.Input.Press(Key.Down);
        world.Step(5);
        _screens.Manager.Open<ToyMain>(new ToyModel());
        world.Run(1);
        Assert.Null(Scenes.First<Tooltip>());

        world.Input.Press(Key.Left);
        world.Run(1);
        Assert.Equal("It helps.", Scenes.First<Tooltip>()?.Text!.Text);

        world.Input.Pointer = new(10f, 10f);
        world.Run(1);
        Assert.Null(Scenes.First<Tooltip>());
    }

    [Fact]
    public void What_comes_under_a_resting_pointer_waits_until_it_moves()
    {
        TestScreens.Layout<ToyMain>(content: """<Button Name="Help" Width="80" Height="80"><TooltipTrigger Text="It helps."/></Button>""");
        var world = _screens.World;
        world.Input.Pointer = Screen.CanvasSize / 2f;
        world.Step(2);
        _screens.Manager.Open<ToyMain>(new ToyModel());
        world.Run(1);
        Assert.Null(Scenes.First<Tooltip>());

        world.Input.Pointer += new Vector2(5f);
        world.Run(1);
        Assert.Equal("It helps.", Scenes.First<Tooltip>()?.Text!.Text);
    }
}
