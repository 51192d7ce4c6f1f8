namespace Drovane.GameTests.Views;

/// <summary>The menus are played by keys alone.</summary>
public sealed class KeyWalkTests : IDisposable
{
    private readonly TestScreens _screens = new();

    public void Dispose() => _screens.Dispose();

    [Fact]
    public void Enter_chooses_a_cell_then_leads_to_the_action_and_the_list_remembers_the_cell()
    {
        TestScreens.Layout<ShelfView>("""FirstFocus="#List" """, """
            <Scroll Name="List" Left="0" Width="200" Height="600">
              <Column><Toggle Name="A" Base="NodeCell"/><Toggle Name="B" Base="NodeCell"/><Toggle Name="C" Base="NodeCell"/></Column>
            </Scroll>
            <Button Name="MainButton" Base="MainAction" Click="Count"/>
            <Button Name="OtherButton" Base="MainAction" Click="Count" Visible="false"/>
            """);
        var view = _screens.Manager.Open<ShelfView>(new ShelfModel())!;
        var cap = view.Object.Child("MainButton/Cap")!.Require<Widget>();
        _screens.World.Step();
        Press(Key.Down, Key.Enter);
        Assert.Equal(("B", 0f), (Ui.Selected!.Object.Name, cap.Alpha));

        Press(Key.ButtonA);
        Assert.Equal((view.MainButton, 0), (Ui.Selected, view.Context!.Calls));
        Assert.Equal((1f, "A"), (cap.Alpha, cap.GetBelow<Label>()!.Text));

        Press(Key.Left);
        Assert.True(Ui.Selected is Toggle { On: true, Object.Name: "B" });

        view.MainButton!.Visible = false;
        view.OtherButton!.Visible = true;
        Press(Key.Enter);
        Assert.Equal((view.OtherButton, 0), (Ui.Selected, view.Context.Calls));
    }

    [Fact]
    public void The_focus_goes_the_pressed_way_through_all_of_a_list_and_to_nothing_that_it_hides()
    {
        const string Shelf = """
            <Scroll Width="400" Height="200" Across="true"><Row><Button Base="NodeCell"/><Button Base="NodeCell"/></Row></Scroll>
            """;
        TestScreens.Layout<ShelfView>("""FirstFocus="#List" """, $"""
            <Scroll Name="List" Left="0" Top="0" Width="400" Height="500">
              <Column>{string.Concat(Enumerable.Repeat(Shelf, 5))}</Column>
            </Scroll>
            <Button Name="MainButton" Base="MainAction"/>
            """);
        var view = _screens.Manager.Open<ShelfView>(new ShelfModel())!;
        _screens.World.Step();
        HashSet<Widget> seen = [Ui.Selected!];
        for (var row = 1; row < 5; row++)
        {
            Press(Key.Down);
            _screens.World.Step(20);
            Assert.True(seen.Add(Ui.Selected!) && Reach.PointOn(Ui.Selected!) is not null, $"row {row}");
        }
        Press(Key.Down);
        Assert.Same(view.MainButton, Ui.Selected);

        view.Object.Child("List")!.Require<Scroll>().Rewind();
        Press(Key.Down, Key.Right);
        Assert.Same(view.MainButton, Ui.Selected);
    }

    [Fact]
    public void After_a_popup_the_focus_is_back_on_the_page_and_enter_finds_the_way_into_a_screen_without_any()
    {
        TestScreens.Layout<ToyMain>();
        TestScreens.Layout<ToyTab>("""ViewType="TabContent" """,
            """<Button Name="One" Base="NodeCell"/><Button Name="Two" Base="NodeCell" X="300"/>""");
        TestScreens.Layout<ToyPopup>("""ViewType="Popup" Dims="true" """, """<Button Name="Late" Base="NodeCell" Click="Close"/>""");
        _screens.Manager.Open<ToyMain>(new ToyModel());
        var page = _screens.Manager.Open<ToyTab>(new ToyModel())!;
        _screens.World.Step();
        var two = page.Object.Child("Two")!.Require<Widget>();
        Ui.Selected = two;

        var popup = _screens.Manager.Open<ToyPopup>(new ToyModel())!;
        _screens.World.Run(0.5);
        Press(Key.Enter);
        Assert.Equal(("Late", true), (Ui.Selected!.Object.Name, popup.IsOpen));
        Press(Key.Enter);
        Assert.Equal((two, false), (Ui.Selected, popup.IsOpen));
    }

    [Fact]
    public void After_a_click_beside_everything_enter_takes_the_way_on()
    {
        TestScreens.Layout<ShelfView>(content: """
            <Button Name="Near" Base="NodeCell" X="-500"/><Button Name="MainButton" Base="MainAction" Click="Count"/>
            """);
        var view = _screens.Manager.Open<ShelfView>(new ShelfModel())!;
        _screens.World.Run(0.5);
        _screens.World.Input.Click(new(5f, 5f));
        _screens.World.Step(4);
        Assert.Null(Ui.Selected);

        Press(Key.Enter);
        Assert.Equal((1, view.MainButton), (view.Context!.Calls, Ui.Selected));
    }

    [Fact]
    public void The_hidden_pointer_of_who_plays_by_keys_touches_nothing()
    {
        TestScreens.Layout<ShelfView>(content: """<Panel Look="Plain" Inset="0"><Glance Noticed="Count"/></Panel>""");
        _screens.World.Input.Pointer = new(300f, 300f);
        Press(Key.Down);
        var shelf = _screens.Manager.Open<ShelfView>(new ShelfModel())!.Context!;
        _screens.World.Run(0.5);
        Assert.Equal(0, shelf.Calls);

        _screens.World.Input.Pointer += new Vector2(20f, 0f);
        _screens.World.Step(4);
        Assert.Equal(1, shelf.Calls);
    }

    [Fact]
    public void Where_the_list_of_a_popup_is_empty_the_focus_is_on_what_else_there_is()
    {
        TestScreens.Layout<ToyMain>(content: """<Button Name="MainButton" Base="NodeCell"/>""");
        TestScreens.Layout<ToyPopup>("""Base="ListPopup" FirstFocus="#List" """, """
            <Panel Name="Window"><Panel Name="Well"><ItemList Name="List" Inset="0"><Button Base="NodeCell"/></ItemList></Panel></Panel>
            """);
        _screens.Manager.Open<ToyMain>(new ToyModel());
        _screens.World.Step();
        _screens.Manager.Open<ToyPopup>(new ToyModel());
        _screens.World.Run(0.5);
        Assert.Equal("CloseButton", Ui.Selected!.Object.Name);
    }

    private void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            _screens.World.Input.Press(key);
            _screens.World.Step(4);
        }
    }
}
