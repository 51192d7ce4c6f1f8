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
