namespace Drovane.GameTests.Views;

/// <summary>Views that are opened again, nested, or changed while they are shown.</summary>
public sealed class ReopeningTests : IDisposable
{
    private const string Leaving = """
        <Panel Name="Window"/>
        <UiAnimationSequencer>
          <Sequence Name="Any-Closed"><TweenStep Target="#Window" Fade="0" Seconds="1"/></Sequence></UiAnimationSequencer>
        """;

    private readonly TestScreens _screens = new();
    private readonly ShelfModel _model = new();
    private ShelfView _view = null!;

    public void Dispose() => _screens.Dispose();

    [Fact]
    public void A_view_in_a_list_is_set_up_once_and_plays_the_state_of_its_item()
    {
        ToyView.Steps.Clear();
        _model.Items = [new ToyModel("Shown")];
        Open("""
            <ItemList Name="List" Items="{Items}"><ToyNote>
              <Panel Name="Prize" Visible="false"><Label Text="{Name}"/></Panel>
              <UiAnimationSequencer><Sequence Name="Any-Shown"><ShowStep Target="#Prize"/></Sequence></UiAnimationSequencer>
            </ToyNote></ItemList>
            """);
        Assert.True(Find<ItemList>("List").Cell(0)!.Child("Prize")!.Active);

        _model.Items = [new ToyModel()];
        Refresh();
        Assert.Equal(["ToyNote init", "ToyNote context", "ToyNote context"], ToyView.Steps);
    }

    [Fact]
    public void What_is_uncovered_is_filled_before_it_is_drawn()
    {
        _model.Number = 7;
        Open("""<Panel Name="Page" Visible="false"><Label Text="{Number}" Scale="{Number}"/></Panel>""");
        Find<Panel>("Page").Visible = true;
        _screens.World.Step();
        var label = Find<Label>("Page/Label");
        Assert.Equal(("7", new Vector2(7f)), (label.Text, label.Object.LocalScale));
    }

    [Fact]
    public void A_view_that_is_deleted_on_closing_can_be_opened_while_it_leaves()
    {
        TestScreens.Layout<ToyPopup>("""ViewType="Popup" DeleteOnClose="true" """, Leaving);
        _screens.Manager.Open<ToyPopup>(new ToyModel())!.Close();
        var again = _screens.Manager.Open<ToyPopup>(new ToyModel())!;
        _screens.World.Step(2);
        Assert.True(again is { IsAlive: true, IsOpen: true, Object.ActiveInScene: true });
        _screens.Manager.CloseOpenViews();
        Assert.Equal(0, _screens.Manager.NumberOpenedViews);
    }

    [Fact]
    public void A_view_that_is_deleted_on_closing_can_be_opened_by_who_waited_for_that()
    {
        TestScreens.Layout<ToyPopup>("""ViewType="Popup" DeleteOnClose="true" """);
        var popup = _screens.Manager.Open<ToyPopup>(new ToyModel())!;
        popup.AddCloseListeners(() => _screens.Manager.Open<ToyPopup>(new ToyModel()));
        popup.Close();
        _screens.World.Step();
        Assert.True(_screens.Manager.GetTopView() is { IsOpen: true, Object.ActiveInScene: true });
    }

    [Fact]
    public void Each_opening_begins_with_the_first_tab_alone_above_its_host()
    {
        TestScreens.Layout<ToyTab>("""ViewType="TabContent" """);
        Open("""
            <Row Name="Bar"><Tabs/>
              <Toggle Chosen="Count"><TabView View="ToyTab"/></Toggle>
              <Toggle><ToggleSetActive ShowObjectsWhenOn="#Second"/></Toggle>
            </Row>
            <Panel Name="Second"/>
            """, """ViewType="Popup" """);
        Find<Tabs>("Bar").SelectTab(1);
        _screens.World.Step();
        Reopen();
        Assert.False(Find<Panel>("Second").Visible);
        Assert.Equal((_view.Order + 1, 2), (_screens.Manager.Get<ToyTab>()!.Order, _model.Calls));
    }

    [Fact]
    public void A_view_that_is_asked_for_again_keeps_its_page()
    {
        TestScreens.Layout<ToyTab>("""ViewType="TabContent" """);
        Open("""<Row><Tabs/><Toggle><TabView View="ToyTab"/></Toggle></Row>""");
        _screens.Manager.Open<ShelfView>(_model);
        Assert.True(_screens.Manager.IsOpen<ToyTab>());
    }

    [Fact]
    public void Tabs_made_later_join_the_bar_and_are_turned_by_keys()
    {
        _model.Items = [new ToyModel()];
        Open("""
            <ItemList Name="Bar" Items="{Items}"><Tabs Selected="{Number}" Follows="true"/><Toggle Width="90" Height="90"/></ItemList>
            """);
        _model.Items = [.. _model.Items, new ToyModel(), new ToyModel()];
        Refresh();
        var (list, tabs) = (Find<ItemList>("Bar"), Find<Tabs>("Bar"));
        Ui.Press(list.Cell(2)!.Require<Toggle>());
        _screens.World.Step();
        Assert.Equal((2, false), (tabs.SelectedIndex, list.Cell(0)!.Require<Toggle>().On));

        _screens.World.Input.Press(Key.RightShoulder);
        _screens.World.Step(5);
        Assert.Equal(0, tabs.SelectedIndex);
        _model.Number = 1;
        Refresh();
        Assert.Equal(1, tabs.SelectedIndex);
    }

    [Fact]
    public void A_reopened_view_holds_nothing_back_and_begins_at_the_top()
    {
        _model.Number = 100;
        Open("""
            <Counter Value="{Number}" Hold="{Id}"/><Bar Value="{Number}" Hold="{Id}"/>
            <Scroll Width="100" Height="100"><Panel Height="900"/></Scroll>
            """);
        Find<Scroll>("Scroll").Offset = 0f;
        _model.Number = 150;
        Refresh();
        Assert.Equal("100", Find<Counter>("Counter").Shown);

        _model.Number = 900;
        Reopen();
        Assert.Equal(("900", 900f, 1f), (Find<Counter>("Counter").Shown, Find<Bar>("Bar").Shown, Find<Scroll>("Scroll").Offset));
    }

    [Theory]
    [InlineData("""Value="{Number}" Up="ShowDifference" """, "30")]
    [InlineData("""Value="{Number}" Up="DontUpdate" """, "120")]
    [InlineData("""Value="{Number}" Through="Framed" """, "[150]")]
    [InlineData("""Fraction="{Share}" """, "3.8")]
    public void A_counter_writes_its_change_as_it_is_told(string settings, string expected)
    {
        _model.Number = 120;
        Open($"<Counter {settings}/>");
        _model.Number = 150;
        Refresh();
        _screens.World.Run(1.1);
        Assert.Equal(expected, Find<Counter>("Counter").Shown);
    }

    [Fact]
    public void A_countdown_that_a_refresh_ends_reports_that_once()
    {
        _model.Number = 5000;
        Open("""<Countdown Value="{Number}" AtZero="Count"/>""");
        _model.Number = 0;
        Refresh();
        Refresh();
        Assert.Equal(1, _model.Calls);
    }

    [Fact]
    public void What_ran_out_below_another_screen_is_told_once_that_has_gone()
    {
        TestScreens.Layout<ToyOther>();
        _model.Number = 1000;
        Open("""<Countdown Value="{Number}" Visible="{Number}" AtZero="Count"/>""");
        _screens.Manager.Open<ToyOther>(new ToyModel());
        _screens.World.Run(2);
        _model.Number = 0;
        _screens.Manager.Close<ToyOther>();
        _screens.World.Step(2);
        Assert.Equal(1, _model.Calls);
    }

    [Fact]
    public void What_is_shown_while_time_is_left_goes_with_it()
    {
        _model.Number = 1000;
        Open("""<Panel Name="Chip" Visible="{Number}"><Countdown Value="{Number}"/></Panel>""");
        _model.Number = 0;
        _screens.World.Run(1.1);
        Assert.False(Find<Panel>("Chip").Visible);
    }

    [Fact]
    public void All_is_read_anew_once_for_many_countdowns_that_end_together()
    {
        _model.Number = 1000;
        Open("""
            <Countdown Value="{Number}"/>
            <Panel Visible="{Number}"><Countdown Value="{Number}"/><Countdown Value="{Number}"/></Panel>
            """);
        var before = _model.Readings;
        _model.Number = 0;
        _screens.World.Run(2);
        Assert.Equal(before + 1, _model.Readings);
    }

    [Fact]
    public void A_count_that_starts_by_itself_waits_until_it_is_shown()
    {
        Open("""<Label Visible="false"><CountFromTo From="1" To="9" StartOnEnable="true"/></Label>""");
        Find<Label>("Label").Visible = true;
        _screens.World.Run(1.1);
        Assert.Equal("9", Find<Label>("Label").Text);
    }

    [Fact]
    public void Another_gain_of_the_same_size_is_counted_again()
    {
        Open("""<Label><CountFromTo Hold="Soft" From="0" To="1"/></Label>""");
        var amount = Find<Label>("Label");
        for (var gain = 0; gain < 2; gain++)
        {
            amount.Visible = true;
            _screens.World.Step(2);
            Assert.Equal("0", amount.Text);
            Ui.Release("Soft");
            _screens.World.Run(1.1);
            Assert.Equal("1", amount.Text);
            amount.Visible = false;
        }
    }

    [Theory]
    [InlineData(LoadStatus.Loading, 0.2, null, 0)]
    [InlineData(LoadStatus.Loading, 0.4, "Notice.Loading", 0)]
    [InlineData(LoadStatus.Failed, 0.1, "Notice.Failed", 1)]
    [InlineData(LoadStatus.Ready, 0.1, "Soft", 0)]
    public void A_notice_says_why_there_are_no_items(LoadStatus status, double seconds, string? sentence, int retries)
    {
        _model.Status = status;
        Open("""<ListNotice Base="ListNotice" Status="{Status}" HasItems="{Items}" EmptyKey="{Id}" Retry="Count"/>""");
        _screens.World.Run(seconds);
        var notice = Find<ListNotice>("ListNotice");
        Ui.Press(notice.Button!);
        Assert.Equal((sentence, retries), (notice.Body!.Visible ? notice.Text!.Key : null, _model.Calls));

        _model.Items = [new ToyModel()];
        Refresh();
        Assert.False(notice.Body.Visible);
    }

    private void Open(string content, string settings = "")
    {
        TestScreens.Layout<ShelfView>(settings, content);
        Reopen();
    }

    private void Reopen()
    {
        _view = _screens.Manager.ForceOpen<ShelfView>(_model)!;
        _screens.World.Step(2);
    }

    private void Refresh()
    {
        _view.UpdateBindings();
        _screens.World.Step(2);
    }

    private T Find<T>(string path) where T : Component => _view.Object.Child(path)!.Require<T>();
}

public static class ShelfConverters
{
    [Converter] public static string Framed(int value) => $"[{value}]";
}

public sealed class ShelfView : ViewBase<ShelfModel>;

public sealed class ShelfModel : ViewModelBase
{
    public List<ToyModel> Items { get; set; } = [];

    public int Number { get; set; }

    public float Share => Number / 40f;

    public string Id => "Soft";

    public LoadStatus Status { get; set; }

    public int Calls { get; private set; }

    public int Readings { get; private set; }

    public override void Update() => Readings++;

    public void Count() => Calls++;
}
