namespace Drovane.EngineTests;

public sealed class ListTests : IDisposable
{
    private readonly Sheet _sheet = new();

    public void Dispose()
    {
        _sheet.Dispose();
        Assert.Empty(_sheet.World.Errors);
    }

    [Fact]
    public void An_equal_item_keeps_its_cell_over_a_refresh()
    {
        var list = List(new() { Items = new[] { "a", "b", "c" } });
        var (a, b, c) = (list.Cell(0), list.Cell(1), list.Cell(2));
        var reused = new List<object?>();
        list.Reused += cell => reused.Add(list.ItemOf(cell));
        list.Items = new[] { "c", "a", "d", "e" };
        _sheet.Step();
        Assert.Same(c, list.Cell(0));
        Assert.Same(a, list.Cell(1));
        Assert.Same(b, list.Cell(2));
        Assert.Equal(["d"], reused);
        Assert.Equal([list.Cell(0)!, list.Cell(1)!, list.Cell(2)!, list.Cell(3)!], list.Cell(0)!.Parent!.Children);
        list.Items = "single";
        Assert.Equal(1, list.Count);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(5000)]
    public void A_list_makes_only_the_cells_it_needs(int count)
    {
        var list = List(new() { Items = Enumerable.Range(0, count), Space = 10 });
        Assert.InRange(list.Cell(0)!.Parent!.Children.Count, Math.Min(count, 5), 20);
        Assert.Equal((0, count == 5 ? 3 : 3), (list.First, list.Last));
        list.ScrollTo(count - 1);
        _sheet.Step();
        Assert.Equal(count - 1, list.Last);
        Assert.Equal(count - 1, list.ItemOf(list.Cell(count - 1)!));
        Assert.InRange(list.Cell(count - 1)!.Parent!.Children.Count, Math.Min(count, 5), 40);
        Assert.Equal(0f, list.Cell(count - 1)!.Widget!.Area.Bottom, 2);
    }

    [Theory]
    [InlineData(false, 0, 4)]
    [InlineData(true, 56, 60)]
    public void A_gradual_list_begins_with_what_is_seen_and_completes_itself(bool keepsEnd, int first, int end)
    {
        var list = List(new() { Items = Enumerable.Range(0, 60), Gradual = true, KeepEnd = keepsEnd });
        Assert.All(Enumerable.Range(first, end - first), i => Assert.Equal(i, list.ItemOf(list.Cell(i)!)));
        Assert.InRange(list.Cell(first)!.Parent!.Children.Count, end - first, 20);

        list.ScrollTo(30, viewAt: 0f, itemAt: 0f);
        var place = list.Cell(30)!.Position;
        _sheet.Step(30);
        Assert.Equal(Enumerable.Range(0, 60), list.Cell(0)!.Parent!.Children.Select(cell => (int)list.ItemOf(cell)!));
        Assert.Equal(place, list.Cell(30)!.Position);
    }

    [Fact]
    public void An_emptied_list_has_nothing_to_scroll()
    {
        var list = List(new() { Items = Enumerable.Range(0, 60) });
        Assert.True(list.CanScroll);
        list.Items = Array.Empty<int>();
        _sheet.Step();
        Assert.False(list.CanScroll);
    }

    [Fact]
    public void The_wheel_moves_a_long_list_and_its_cells_follow()
    {
        var list = List(new() { Items = Enumerable.Range(0, 1000) });
        _sheet.World.Input.Pointer = new(100f, 100f);
        for (var i = 0; i < 10; i++)
        {
            _sheet.World.Input.Turn(-1f);
            _sheet.Step(5);
        }
        _sheet.Step(30);
        Assert.Equal((20, 24), (list.First, list.Last));
        for (var i = list.First; i <= list.Last; i++)
            Assert.Equal(i, list.ItemOf(list.Cell(i)!));
    }

    [Fact]
    public void A_jump_in_a_long_list_takes_its_cells_along()
    {
        var list = List(new() { Items = Enumerable.Range(0, 1000), Gradual = true });
        foreach (var offset in new[] { 0.9f, 0.5f })
        {
            list.Offset = offset;
            _sheet.Step();
            Assert.InRange(list.Cell(list.First)!.Widget!.Area.Top, 300f, 370f);
        }
    }

    [Fact]
    public void The_last_line_in_view_is_whole()
    {
        var heading = Pattern("Heading", new Widget { Height = 40, FullRow = true });
        var list = List(new() { Columns = 3, Gradual = true, Patterns = [Pattern("Card", new Widget { Height = 130 }), heading],
            Items = Enumerable.Range(0, 300).Select(i => i == 0 ? new Entry("Heading") : (object)i) });
        Assert.All(Enumerable.Range(0, list.Last + 1), i => Assert.NotNull(list.Cell(i)));
    }

    [Fact]
    public void A_gliding_list_may_shrink()
    {
        var list = List(new() { Items = Enumerable.Range(0, 200), Gradual = true });
        list.ScrollTo(199, seconds: 0.5f);
        _sheet.Step(20);
        list.Items = Enumerable.Range(300, 20);
        _sheet.Step(60);
        Assert.Equal(319, list.ItemOf(list.Cell(19)!));
    }

    [Fact]
    public void A_list_may_shrink_below_its_place_and_be_copied()
    {
        var list = List(new() { Items = Enumerable.Range(0, 1000) });
        list.ScrollTo(900);
        foreach (var (count, last) in new[] { (300, 299), (3, 2), (0, -1), (250, 4) })
        {
            list.Items = Enumerable.Range(0, count);
            _sheet.Step();
            // Five fit: then the mark around the focus may stand over the edge.
            Assert.Equal((last, count > 5), (list.Last, list.Clip));
        }
        var copy = list.Copy<ItemList>(_sheet.Root.Object);
        _sheet.Step(2);
        Assert.Equal((0, 4), (copy.First, copy.Last));
        Assert.Single(copy.Object.Children);
    }

    [Fact]
    public void Columns_and_headings_share_one_list()
    {
        var heading = Pattern("Heading", new Widget { Height = 40, FullRow = true });
        var list = List(new() { Columns = 3, Space = 10, Patterns = [Pattern("Card", new Widget { Height = 100 }), heading] });
        list.Items = new object[] { new Entry("Heading"), 1, 2, 3, 4, new Entry("Heading"), 5 };
        _sheet.Step();
        Assert.Equal(
            ["0 260 320 300", "0 150 100 250", "110 150 210 250", "220 150 320 250", "0 40 100 140", "0 -10 320 30", "0 -120 100 -20"],
            Enumerable.Range(0, 7).Select(i => Text(list.Cell(i)!.Widget!)));
    }

    [Fact]
    public void A_chat_follows_its_end_and_otherwise_keeps_the_rows_in_view()
    {
        var messages = Enumerable.Range(0, 30).ToList();
        var chat = List(new() { KeepEnd = true, Items = messages });
        Assert.Equal(29, chat.Last);
        messages.Add(30);
        chat.Refresh();
        _sheet.Step();
        Assert.Equal(30, chat.Last);

        chat.ScrollTo(10, 0f, 0f);
        _sheet.Step();
        var place = chat.Cell(10)!.Position;
        messages.InsertRange(0, [-3, -2, -1]);
        messages.Add(31);
        chat.Refresh();
        _sheet.Step();
        Assert.Equal(place, chat.Cell(13)!.Position);
        Assert.Equal(10, chat.ItemOf(chat.Cell(13)!));

        // Older rows that come in on the way to one don't lead elsewhere.
        chat.ScrollTo(5, seconds: 0.5f);
        _sheet.Step(10);
        messages.InsertRange(0, Enumerable.Range(-60, 50));
        chat.Refresh();
        _sheet.Step(60);
        Assert.InRange(messages.IndexOf(2), chat.First, chat.Last);

        // What arrives on the way back to the end, and after it, is followed again.
        chat.ShowEnd(0.5f);
        foreach (var message in new[] { 32, 33 })
        {
            messages.Add(message);
            chat.Refresh();
            _sheet.Step(60);
            Assert.Equal(messages.Count - 1, chat.Last);
        }
    }

    [Fact]
    public void A_pinned_item_stays_at_the_edge_of_the_window()
    {
        var ranks = List(new() { Items = Enumerable.Range(0, 500) });
        ranks.Pin(250);
        _sheet.Step();
        Assert.Equal(0f, ranks.Cell(250)!.Widget!.Area.Bottom, 2);
        ranks.ScrollTo(250);
        _sheet.Step();
        Assert.Equal(150f, ranks.Cell(250)!.Position.Y, 2);
        ranks.ScrollTo(400);
        _sheet.Step();
        Assert.Equal(300f, ranks.Cell(250)!.Widget!.Area.Top, 2);
    }

    [Fact]
    public void A_list_within_a_list_grows_with_its_cells()
    {
        var inner = Pattern("Inner", new ItemList { Columns = 2, Left = 0, Right = 0, Items = new[] { 1, 2, 3 },
            Patterns = [Pattern("Cell", new Widget { Height = 50 })] });
        var list = List(new() { Patterns = [inner], Items = new[] { "a", "b" } });
        _sheet.Step();
        Assert.Equal(["0 200 320 300", "0 100 320 200"], [Text(list.Cell(0)!.Widget!), Text(list.Cell(1)!.Widget!)]);
    }

    [Fact]
    public void Nothing_hides_the_list()
    {
        var column = _sheet.Put(new Column { Left = 0, Top = 0, Space = 10 });
        var list = _sheet.Put(new ItemList { Width = 100, Patterns = [Pattern("Cell", new Widget { Height = 50 })], Items = new[] { 1 } },
            column);
        var below = _sheet.Put(new Widget { Width = 100, Height = 20 }, column);
        _sheet.Step();
        Assert.Equal(1080f - 60f, below.Area.Top);
        list.Items = null;
        _sheet.Step();
        Assert.Equal(1080f, below.Area.Top);
        list.Items = new[] { 1, 2 };
        _sheet.Step();
        Assert.Equal(1080f - 110f, below.Area.Top);
    }

    private static string Text(Widget widget) =>
        FormattableString.Invariant($"{widget.Area.Left:0} {widget.Area.Bottom:0} {widget.Area.Right:0} {widget.Area.Top:0}");

    private static SceneObject Pattern(string name, Widget widget)
    {
        var pattern = SceneObject.CreateInert(name);
        pattern.Attach(widget);
        return pattern;
    }

    private ItemList List(ItemList list)
    {
        list.Left = 0;
        list.Bottom = 0;
        list.Width = 320;
        list.Height = 300;
        if (list.Patterns.Count == 0)
            list.Patterns.Add(Pattern("Row", new Widget { Height = 70 }));
        _sheet.Put(list);
        _sheet.Step();
        return list;
    }

    private sealed record Entry(string? OverrideTemplate) : IPatternedItem;
}
