namespace Drovane.GameTests.Views;

/// <summary>The menus are played by keys alone.</summary>
public sealed class KeyWalkTests : IDisposable
{
    private static readonly Key[] Arrows = [Key.Left, Key.Right, Key.Up, Key.Down];

    private readonly TestScreens _screens = new();

    public void Dispose() => _screens.Dispose();

    [Fact]
    public void The_arrows_reach_every_control_of_every_sample()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "content", "DebugTools", "Sheets", "Menus");
        var missed = new List<string>();
        foreach (var file in Directory.GetFiles(folder))
        {
            var sample = Assets.Template(Path.GetFileNameWithoutExtension(file))!.Copy();
            _screens.World.Run(0.3);
            missed.AddRange(Unreached(sample).Select(static control => $"{control.Object.Path} at {control.Area.Center}"));
            sample.Destroy();
        }
        Assert.True(missed.Count == 0, string.Join('\n', missed));
    }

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

    private List<Button> Unreached(SceneObject screen)
    {
        Ui.Selected = null;
        Press(Key.Down);
        var reached = new List<Widget> { Ui.Selected! };
        for (var i = 0; i < reached.Count; i++)
        {
            foreach (var arrow in Arrows)
            {
                StandOn(reached[i]);
                Press(arrow);
                if (!reached.Contains(Ui.Selected!))
                    reached.Add(Ui.Selected!);
            }
        }

        var buttons = new List<Button>();
        screen.GetAllBelow(buttons);
        // The samples of popups bring the screen below them along.
        var popup = screen.Children.FirstOrDefault(static child => child.Get<ViewFrame>() is not null);
        return buttons.FindAll(button => !reached.Contains(button) && (popup is null || button.Object.IsBelow(popup)));
    }

    private static void StandOn(Widget control)
    {
        Ui.Selected = control;
        control.Object.Parent?.GetAbove<Scroll>()?.Show(control);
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
