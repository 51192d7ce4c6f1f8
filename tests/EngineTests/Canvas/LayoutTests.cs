namespace Drovane.EngineTests;

public sealed class LayoutTests : IDisposable
{
    private readonly Sheet _sheet = new();

    public void Dispose() => _sheet.Dispose();

    public static TheoryData<string, Widget, string> Placings => new()
    {
        { "stretched between both edges", new Widget { Left = 10, Right = 20, Top = 5, Bottom = 15 }, "10 15 380 195" },
        { "the inset gives the edges that are missing", new Widget { Inset = 30, Top = 50 }, "30 30 370 150" },
        { "pinned to one edge with its size", new Widget { Right = 10, Bottom = 20, Width = 100, Height = 50 }, "290 20 390 70" },
        { "centred and moved without edges", new Widget { X = 10, Y = -20, Width = 100, Height = 50 }, "160 55 260 105" },
        { "an inset does not stretch what has a size", new Widget { Inset = 10, Height = 40 }, "10 80 390 120" },
        { "edges count from the anchored part", new Widget { AnchorMin = new(0.5f, 0f), Inset = 10 }, "210 10 390 190" },
        { "the pivot changes nothing", new Widget { Pivot = Vector2.Zero, Left = 10, Top = 10, Width = 20, Height = 20 }, "10 170 30 190" },
    };

    [Theory]
    [MemberData(nameof(Placings))]
    public void A_widget_finds_its_place_within_its_parent(string _, Widget widget, string area)
    {
        var parent = _sheet.Put(new Widget { Left = 0, Bottom = 0, Width = 400, Height = 200 });
        _sheet.Put(widget, parent);
        _sheet.Step();
        Assert.Equal(area, Text(widget));
    }

    [Theory]
    [InlineData(50, "10 140 390 190")]
    [InlineData(500, "10 10 390 190")]
    public void A_frame_that_fits_is_as_high_as_its_content_where_there_is_room(int content, string area)
    {
        var parent = _sheet.Put(new Widget { Left = 0, Bottom = 0, Width = 400, Height = 200 });
        var frame = _sheet.Put(new Widget { Inset = 10, Fits = true }, parent);
        _sheet.Put(new Widget { Width = 50, Height = content }, frame);
        _sheet.Step();
        Assert.Equal(area, Text(frame));
    }

    public static TheoryData<string, Widget, string> Groups => new()
    {
        { "a row from left to right, centred", new Row { Space = 10 }, "85 75 135 125|145 75 195 125|205 75 315 125" },
        { "a row at its upper left", new Row { Space = 10, Pad = 5, Align = Align.TopLeft },
            "5 145 55 195|65 145 115 195|125 145 235 195" },
        { "a column from top to bottom", new Column { Align = Align.TopRight }, "350 150 400 200|350 100 400 150|290 50 400 100" },
        { "a grid with two columns", new Grid { Columns = 2, CellWidth = 110, CellHeight = 60 },
            "30 145 80 195|140 145 190 195|0 85 110 135" },
        { "as many columns as fit", new Grid { Space = 10 }, "30 150 80 200|150 150 200 200|240 150 350 200" },
        { "down first, from the lower right", new Grid { Rows = 2, Corner = Align.BottomRight, Align = Align.BottomLeft },
            "140 0 190 50|140 50 190 100|0 0 110 50" },
    };

    [Theory]
    [MemberData(nameof(Groups))]
    public void A_group_places_its_children(string _, Widget group, string areas)
    {
        group.Left = 0;
        group.Bottom = 0;
        group.Width = 400;
        group.Height = 200;
        _sheet.Put(group);
        Widget[] children = [new() { Width = 50, Height = 50 }, new() { Width = 50, Height = 50 }, new() { Width = 110, Height = 50 }];
        foreach (var child in children)
            _sheet.Put(child, group);
        _sheet.Put(new Widget { Free = true, Width = 300, Height = 300 }, group);
        _sheet.Put(new Widget { Width = 99, Height = 99 }, group).Visible = false;
        _sheet.Step();
        Assert.Equal(areas, string.Join('|', children.Select(Text)));
    }

    [Fact]
    public void Growing_children_share_what_a_row_has_left()
    {
        var row = _sheet.Put(new Row { Left = 0, Bottom = 0, Width = 400, Height = 50, Space = 10 });
        var icon = _sheet.Put(new Widget { Width = 80, Height = 50 }, row);
        var one = _sheet.Put(new Widget { Grow = 1, Height = 50 }, row);
        var two = _sheet.Put(new Widget { Grow = 2, Height = 50 }, row);
        _sheet.Step();
        Assert.Equal(["0 0 80 50", "90 0 190 50", "200 0 400 50"], new[] { icon, one, two }.Select(Text));
    }

    [Fact]
    public void A_box_without_size_fits_its_content_however_deep()
    {
        var panel = _sheet.Put(new Panel { Left = 0, Bottom = 0 });
        var column = _sheet.Put(new Column { Inset = 20, Space = 5 }, panel);
        _sheet.Put(new Widget { Width = 100, Height = 30 }, column);
        var label = _sheet.Put(new Label { Text = "one two three four five six", Size = 20, Wrap = true, Width = 120 }, column);
        _sheet.Step();
        var height = label.Rect.Height;
        Assert.True(height > 40f);
        Assert.Equal($"0 0 160 {75 + height:0}", Text(panel));

        label.Text = "one";
        _sheet.Step();
        Assert.Equal("0 0 160 101", Text(panel));
    }

    [Fact]
    public void What_is_moved_by_hand_keeps_its_shift_through_later_layouts()
    {
        var panel = _sheet.Put(new Panel { Left = 100, Bottom = 100, Width = 50, Height = 50 });
        _sheet.Step();
        panel.Object.LocalPosition += new Vector2(0f, 30f);
        panel.Left = 200;
        _sheet.Step();
        Assert.Equal("200 130 250 180", Text(panel));
        panel.Shift = Vector2.Zero;
        Assert.Equal("200 100 250 150", Text(panel));
    }

    [Fact]
    public void A_copy_stands_where_it_was_asked_to_and_stays_there_below_another_parent()
    {
        var original = _sheet.Put(new Panel { Right = 0, Top = 0, Width = 40, Height = 40 });
        _sheet.Step();
        var coin = original.Copy<Panel>(_sheet.Root.Object, at: new(500f, 300f));
        _sheet.Step();
        Assert.Equal("480 280 520 320", Text(coin));

        var bar = _sheet.Put(new Widget { Left = 0, Top = 0, Width = 300, Height = 60 });
        _sheet.Step();
        coin.Object.SetParent(bar.Object);
        _sheet.Step();
        Assert.Equal("480 280 520 320", Text(coin));
    }

    [Fact]
    public void The_whole_canvas_follows_the_window()
    {
        var size = Screen.Size;
        var corner = _sheet.Put(new Panel { Right = 0, Top = 0, Width = 10, Height = 10 });
        try
        {
            Screen.Size = new(2560f, 1080f);
            _sheet.Step();
            Assert.Equal("2550 1070 2560 1080", Text(corner));
        }
        finally
        {
            Screen.Size = size;
        }
    }

    [Fact]
    public void A_number_that_is_written_anew_leaves_no_garbage()
    {
        var label = _sheet.Put(new Label { Text = "7" });
        CountTo(50);
        var before = GC.GetAllocatedBytesForCurrentThread();
        CountTo(50);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal("1050", label.Shown);
        label.Text = "7";
        Assert.Equal("7", label.Shown);

        void CountTo(int last)
        {
            Span<char> text = stackalloc char[8];
            for (var i = 0; i <= last; i++)
            {
                (1000 + i).TryFormat(text, out var length);
                label.Write(text[..length]);
                label.Measure();
            }
        }
    }

    [Fact]
    public void Nothing_is_allocated_while_nothing_changes()
    {
        var column = _sheet.Put(new Column { Inset = 0 });
        for (var i = 0; i < 50; i++)
            _sheet.Put(new Label { Text = $"Line {i}" }, _sheet.Put(new Button { Height = 20, Look = new() }, column));
        var painter = new Painter();
        Run(20);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(20);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                Ui.HandleInput();
                Ui.Layout();
                Ui.Draw(painter);
                painter.Clear();
            }
        }
    }

    private static string Text(Widget widget) =>
        FormattableString.Invariant($"{widget.Area.Left:0} {widget.Area.Bottom:0} {widget.Area.Right:0} {widget.Area.Top:0}");
}
