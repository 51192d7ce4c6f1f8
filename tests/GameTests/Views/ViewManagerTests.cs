namespace Drovane.GameTests.Views;

public sealed class ViewManagerTests : IDisposable
{
    private const string Slow = """
        <UiAnimationSequencer>
          <Sequence Name="Closed-Open"><PauseStep Seconds="0.5"/></Sequence>
          <Sequence Name="Open-Closed"><PauseStep Seconds="0.5"/></Sequence>
        </UiAnimationSequencer>
        """;

    private readonly TestScreens _screens = new();

    public ViewManagerTests()
    {
        ToyView.Steps.Clear();
        TestScreens.Layout<ToyMain>();
        TestScreens.Layout<ToyOther>();
        TestScreens.Layout<ToyPopup>("""ViewType="Popup" Dims="true" """);
        TestScreens.Layout<ToyNote>("""ViewType="Popup" Dims="true" """);
        TestScreens.Layout<ToyBar>("""ViewType="MainViewOverlay" """);
        TestScreens.Layout<ToyTab>("""ViewType="TabContent" """);
    }

    private ViewManager Views => _screens.Manager;

    public void Dispose() => _screens.Dispose();

    [Fact]
    public void A_view_hears_of_its_life_in_order()
    {
        Views.Open<ToyMain>(new ToyModel());
        var model = new ToyModel();
        var popup = Views.Open<ToyPopup>(model)!;
        var closed = 0;
        popup.AddCloseListeners(() => closed++);
        popup.Close();

        Assert.Equal(
            [
                "ToyMain init", "ToyMain context", "ToyMain open", "ToyMain opened",
                "ToyPopup init", "ToyPopup context", "ToyMain below ToyPopup", "ToyPopup open", "ToyPopup opened",
                "ToyPopup close", "ToyMain after ToyPopup",
            ],
            ToyView.Steps);
        Assert.True(model.WasClosed);
        Assert.Equal((1, false, false), (closed, popup.IsOpen, popup.Object.Active));
    }

    [Theory]
    [InlineData("Main Popup Other Note", "0 40 101 141")]
    [InlineData("Bar Main Popup Other", "120 0 40 101")]     // an overlay rises with the main views
    [InlineData("Main Other", "0 1")]
    [InlineData("Main Popup Tab", "0 40 41")]                // a tab counts on from what it lies on
    [InlineData("Tab", "100")]
    public void Views_are_drawn_in_the_order_of_their_kinds(string opened, string orders)
    {
        var views = opened.Split(' ').Select(name => Views.Open("Toy" + name)!).ToList();
        Assert.Equal(orders, string.Join(' ', views.Select(view => view.Order)));
    }

    [Fact]
    public void Only_the_topmost_main_view_is_shown_and_opening_the_one_below_leads_back()
    {
        var main = Views.Open<ToyMain>(new ToyModel())!;
        var other = Views.Open<ToyOther>(new ToyModel())!;
        Assert.Equal((false, true), (main.Object.Active, other.Object.Active));

        var news = new ToyModel();
        Assert.Same(main, Views.Open<ToyMain>(news));
        Assert.Equal((true, false, true), (main.Object.Active, other.IsOpen, main.IsOpen));
        Assert.Same(news, main.Context);
    }

    [Fact]
    public void A_main_view_covers_the_popup_from_which_it_was_opened()
    {
        TestScreens.Layout<ToyPopup>("""ViewType="Popup" """, """<Button Name="Prize" Width="200" Height="200"/>""");
        var prize = Views.Open<ToyPopup>()!.Object.Child("Prize")!.Require<Widget>();
        _screens.World.Step();
        Assert.NotNull(Reach.PointOn(prize));
        Views.Open<ToyOther>();
        _screens.World.Step();
        Assert.Null(Reach.PointOn(prize));
        Assert.False(Ui.CanReach(prize));
    }

    [Fact]
    public void A_popup_that_came_before_a_screen_can_be_raised_over_it()
    {
        var popup = Views.Open<ToyPopup>()!;
        var main = Views.Open<ToyMain>()!;
        Views.RaisePopupsOver(main);
        Assert.Same(popup, Views.GetTopView());
        Assert.True(popup.Order > main.Order);

        popup.Close();
        Assert.Same(main, Views.GetTopView());
    }

    [Fact]
    public void A_view_that_is_covered_while_it_closes_is_closed()
    {
        TestScreens.Layout<ToyMain>(content: Slow);
        var main = Views.Open<ToyMain>()!;
        _screens.World.Run(1);
        var waiting = main.WaitForPopupToCloseAsync();
        main.Close();
        Assert.True(main.IsOpen);

        Views.Open<ToyOther>();
        _screens.World.Step(2);
        Assert.False(main.IsOpen);
        Assert.True(waiting.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_view_that_is_leaving_can_be_opened_again()
    {
        TestScreens.Layout<ToyPopup>("""ViewType="Popup" """, Slow);
        var popup = Views.Open<ToyPopup>(new ToyModel())!;
        Assert.True(popup.IsOpening);
        popup.Close();
        var news = new ToyModel();
        Views.Open<ToyPopup>(news);
        _screens.World.Run(2);
        Assert.True(popup is { IsOpen: true, IsOpening: false, State: "Open" });
        Assert.Same(news, popup.Context);
    }

    [Fact]
    public void Closing_everything_ends_with_an_empty_screen_whatever_is_moving()
    {
        TestScreens.Layout<ToyMain>(content: Slow);
        Views.Open<ToyMain>();
        Views.Open<ToyPopup>();
        Views.CloseOpenViews();
        Assert.Equal(0, Views.NumberOpenedViews);
        Assert.True(Views.Open<ToyMain>()!.IsOpen);
    }

    [Fact]
    public void A_model_may_choose_the_state()
    {
        var view = Views.Open<ToyMain>(new ToyModel(state: "Full"))!;
        Assert.Equal("Open", view.State);
        UiBinder.UpdateAllBinders();
        Assert.Equal("Full", view.State);
    }

    [Fact]
    public void What_is_held_shows_changes_only_when_it_is_released()
    {
        TestScreens.Layout<ToyMain>("""Hold="Soft" """, """<Label Text="{Name}"/>""");
        var model = new ToyModel { Name = "old" };
        var label = Views.Open<ToyMain>(model)!.Object.Child("Label")!.Require<Label>();
        model.Name = "new";
        UiBinder.UpdateAllBinders();
        Ui.Release("Hard");
        Assert.Equal("old", label.Text);
        Ui.Release("Soft");
        Assert.Equal("new", label.Text);
    }
}
