using Drovane.Screens.Effects;
using Drovane.Services;

namespace Drovane.GameTests.Views;

public sealed class WidgetTests : IDisposable
{
    private readonly TestScreens _screens = new();

    public void Dispose() => _screens.Dispose();

    [Fact]
    public void Tabs_show_their_pages_one_at_a_time()
    {
        TestScreens.Layout<ToyTab>("""ViewType="TabContent" """);
        var view = Open("""
            <Row Name="Bar"><Tabs Selected="1"/>
              <Toggle Name="A" Mark="#PageA"/>
              <Toggle Name="B" Mark="#PageB"/>
              <Toggle Name="C"><TabView View="ToyTab"/></Toggle>
            </Row>
            <Panel Name="PageA"/><Panel Name="PageB"><Label Text="{Name}"/></Panel>
            """);
        var tabs = view.Object.Child("Bar")!.Require<Tabs>();
        Assert.Equal((1, false, true), (tabs.SelectedIndex, IsShown("PageA"), IsShown("PageB")));
        Assert.Equal("news", view.Object.Child("PageB/Label")!.Require<Label>().Text);

        Ui.Press(view.Object.Child("Bar/C")!.Require<Toggle>());
        _screens.World.Step(2);
        Assert.Equal((2, false, true), (tabs.SelectedIndex, IsShown("PageB"), _screens.Manager.IsOpen<ToyTab>()));
        tabs.SelectTab(0);
        _screens.World.Step(2);
        Assert.Equal((0, true, false), (tabs.SelectedIndex, IsShown("PageA"), _screens.Manager.IsOpen<ToyTab>()));

        _screens.Manager.ForceOpen<ToyMain>(new ToyModel());
        _screens.World.Step(2);
        Assert.Equal(1, tabs.SelectedIndex);    // each opening begins with the usual tab

        bool IsShown(string page) => view.Object.Child(page)!.Active;
    }

    [Fact]
    public void Words_shrink_before_they_push_anything_out_of_a_column()
    {
        var view = Open("""
            <Column Name="Lines" Width="200" Height="150">
              <Label Name="About" Text="Some languages need many more words than others to say the same"
                Size="30" MinSize="10" Wrap="true" Left="0" Right="0"/>
              <Widget Name="Foot" Width="200" Height="70"/>
            </Column>
            """);
        var lines = view.Object.Child("Lines")!.Require<Column>();
        Assert.Equal(lines.Area.Bottom, view.Object.Child("Lines/Foot")!.Require<Widget>().Area.Bottom, 0.5f);
        Assert.False(view.Object.Child("Lines/About")!.Require<Label>().Overflows);
    }

    [Theory]
    [InlineData(true, 0, -1, 3)]        // round to the last one
    [InlineData(false, 0, -1, 0)]
    [InlineData(false, 3, 1, 3)]
    [InlineData(true, 3, 1, 0)]
    public void A_selector_steps_through_its_numbers(bool isCircular, int start, int step, int expected)
    {
        var view = Open("""<Row Base="Selector" Name="Choice"/>""");
        var selector = view.Object.Child("Choice")!.Require<LeftRightSelector>();
        selector.AllowCircularSelection = isCircular;
        selector.SetNumbers(1, 9, 2, " min", start);
        Ui.Press((step < 0 ? selector.LeftButton : selector.RightButton)!);
        Assert.Equal(expected, selector.Index);
        Assert.Equal($"{selector.GetSelectedNumber()} min", selector.OptionText!.Text);
    }

    [Theory]
    [InlineData(0, "EEE")]
    [InlineData(2, "FFE")]
    [InlineData(4, "SFF")]
    [InlineData(9, "SSS")]
    public void Stars_begin_again_in_gold(int stars, string expected)
    {
        var view = Open("""
            <Row Name="Stars"><StarRow Empty="Glyphs/Lock" Filled="Glyphs/Star" SuperFilled="Glyphs/Crown"/><Image/><Image/><Image/></Row>
            """);
        view.Object.Child("Stars")!.Require<StarRow>().Value = stars;
        Assert.Equal(expected, string.Concat(view.Object.Child("Stars")!.Children.Select(star =>
            star.Require<Image>().Sprite == Assets.Get<Sprite>("Glyphs/Lock") ? 'E'
            : star.Require<Image>().Sprite == Assets.Get<Sprite>("Glyphs/Star") ? 'F' : 'S')));
    }

    [Fact]
    public void Coins_fly_to_their_counter_which_waits_for_the_first_of_them()
    {
        _screens.Add(new UiMarkerDatabase());
        var flights = Assets.Template("FlyToUiManager")!.Copy().Require<FlyToUiManager>();
        var view = Open("""
            <Panel Name="Purse" Width="100" Height="50">
              <UiMarker MarkerId="Soft"/><Counter Name="Amount" Hold="Soft" UpSeconds="0"/>
            </Panel>
            """);
        _screens.Add(new Drovane.Model.Currencies.PlayerWalletService());
        var counter = view.Object.Child("Purse/Amount")!.Require<Counter>();
        counter.Value = 100;
        counter.Value = 150;
        flights.FlyCurrencyToHud(new Vector2(300f, 300f), "Soft", 50);
        _screens.World.Run(0.5);
        Assert.Equal("100", counter.Shown);
        _screens.World.Run(2);
        Assert.Equal("150", counter.Shown);
        Assert.Null(Scenes.First<FlyToUi>());
    }

    [Fact]
    public void Numbers_of_one_volley_can_all_be_read()
    {
        var texts = Assets.Template("FlyToUiManager")!.Copy().Require<FlyToUiManager>();
        for (var i = 0; i < 6; i++)
            texts.ShowFloatingTextInCoreGame(CoreGameFloatingTextType.DamageNormalToEnemy, "110", default, null, 1f);
        _screens.World.Run(0.2);

        var shown = new List<FloatingText>();
        Scenes.FindAll(shown);
        Assert.Equal(6, shown.Count);
        foreach (var a in shown)
            foreach (var b in shown)
                Assert.True(a == b || MathF.Abs(a.Position.X - b.Position.X) > 0.9f || MathF.Abs(a.Position.Y - b.Position.Y) > 0.4f);
    }

    [Fact]
    public void A_sentence_over_a_button_stays_until_it_is_read_and_never_lies_over_itself()
    {
        const string Sentence = "The server can't be reached. Please check your connection and try again.";
        var button = Open("""<Button Width="300" Height="80"/>""").GetBelow<Button>()!;
        var texts = Assets.Template("FlyToUiManager")!.Copy().Require<FlyToUiManager>();
        texts.AddFloatingTextToUi(Sentence, button);
        _screens.World.Run(0.6);
        texts.AddFloatingTextToUi(Sentence, button);
        _screens.World.Run(2);

        var shown = new List<FloatingText>();
        Scenes.FindAll(shown);
        Assert.Equal(Sentence, Assert.Single(shown).Label!.Text);
    }

    [Fact]
    public void A_carousel_brings_even_its_last_cell_to_the_middle()
    {
        var list = Open("""
            <ItemList Across="true" Inset="0" Space="20"><Carousel/><Panel Width="400" Height="600"/></ItemList>
            """).GetBelow<ItemList>()!;
        list.Items = "a b c d e f".Split();
        _screens.World.Step(2);
        list.Require<Carousel>().Index = 5;
        _screens.World.Run(0.4);
        Assert.Equal(960f, list.Cell(5)!.Position.X, 0.5f);
        Assert.Equal(1.1f, list.Cell(5)!.LocalScale.X, 0.01f);
        Assert.Equal(0.8f, list.Cell(4)!.LocalScale.X, 0.01f);
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("""<Panel Name="Nothing"/>""", "Nothing")]
    public void A_null_item_never_shows_the_one_before(string pattern, string? expected)
    {
        var list = Open($"""<ItemList>{pattern}<Panel Name="Cell"/></ItemList>""").GetBelow<ItemList>()!;
        list.Items = new List<string?> { "a", "b" };
        list.ReplaceItem("b", null);
        Assert.Equal(("Cell", expected), (list.Cell(0)!.Name, list.Cell(1)?.Name));
    }

    [Fact]
    public void A_long_text_gives_way_in_a_short_row()
    {
        var row = Open("""
            <Row Width="200"><Label Text="Spin the wheel once more" MinSize="10"/><Panel Name="Icon" Width="60" Height="60"/></Row>
            """).GetBelow<Row>()!;
        Assert.Equal(row.Area.Right, row.GetBelow<Panel>()!.Area.Right, 0.5f);
    }

    [Fact]
    public void A_template_still_finds_itself_under_another_name()
    {
        Assets.Add("Test/Lamp.xml", """<Toggle Name="Lamp" Group="#Lamp"/>""");
        var toggle = Open("""<Toggle Name="Other" Base="Test/Lamp"/>""").GetBelow<Toggle>()!;
        Assert.Same(toggle, toggle.Group);
    }

    [Fact]
    public void The_right_stick_scrolls_a_text_without_controls()
    {
        var scroll = Open("""<Scroll Width="300" Height="300"><Panel Height="900"/></Scroll>""").GetBelow<Scroll>()!;
        _screens.World.Input.RightStick = new(0f, -1f);
        _screens.World.Run(1);
        Assert.Equal(0f, scroll.Offset);
    }

    private ToyMain Open(string content)
    {
        TestScreens.Layout<ToyMain>(content: content);
        var view = _screens.Manager.Open<ToyMain>(new ToyModel { Name = "news" })!;
        _screens.World.Step(2);
        return view;
    }
}
