namespace Drovane.EngineTests;

public sealed class ControlTests : IDisposable
{
    private readonly Sheet _sheet = new();

    public void Dispose()
    {
        _sheet.Dispose();
        Assert.Empty(_sheet.World.Errors);
    }

    [Fact]
    public void A_counter_waits_until_the_flying_reward_has_landed_then_counts()
    {
        var coins = _sheet.Put(new Counter { Hold = "Soft", Value = 100 });
        _sheet.Step();
        Assert.Equal("100", coins.Shown);

        coins.Value = 5_000_000_100;
        _sheet.Step(60);
        Assert.Equal("100", coins.Shown);
        Ui.Release("Hard");
        _sheet.Step(10);
        Assert.Equal("100", coins.Shown);
        Ui.Release("Soft");
        _sheet.Step(30);
        Assert.InRange(Number(coins), 2_000_000_000, 3_000_000_000);
        _sheet.Step(35);
        Assert.Equal(5_000_000_100, Number(coins));

        // One change for each release, also if the last flight had nothing left to show; paying is never held back.
        Ui.Release("Soft");
        coins.Value += 1;
        coins.Finish();
        Assert.True(coins.IsBehind);
        coins.Value = 50;
        _sheet.Step(35);
        Assert.Equal(50, Number(coins));
    }

    [Fact]
    public void A_level_bar_fills_wraps_and_lets_the_level_rise()
    {
        var level = _sheet.Put(new Counter { Hold = "Level", UpSeconds = 0f, Value = 3 });
        var bar = _sheet.Put(new Bar { Value = 0.8f, Seconds = 1f, Level = level });
        _sheet.Step();
        Assert.Equal(0.8f, bar.Shown);
        bar.Value = 0.2f;
        level.Value = 4;
        _sheet.Step(5);
        Assert.InRange(bar.Shown, 0.8f, 1f);
        Assert.Equal("3", level.Shown);
        _sheet.Step(60);
        Assert.Equal(0.2f, bar.Shown, 3);
        Assert.Equal("4", level.Shown);
    }

    [Fact]
    public void A_countdown_knows_how_long_the_machine_has_slept()
    {
        var left = _sheet.Put(new Countdown { Value = 7_200_000 });
        var question = _sheet.Put(new Countdown { WaitsAsleep = true, Value = 10_000 });
        _sheet.World.Clock.Advance(3600d);
        _sheet.World.Step();
        Assert.Equal(("00:59:59", "00:00:09"), (left.Shown, question.Shown));
    }

    [Fact]
    public void A_question_waits_while_the_player_looks_at_another_window()
    {
        var question = _sheet.Put(new Countdown { WaitsAsleep = true, Value = 10_000 });
        Loop.TellFocus(false);
        _sheet.World.Run(20);
        Assert.InRange(question.TimeLeft, 9_900, 10_000);
        Loop.TellFocus(true);
        _sheet.World.Run(11);
        Assert.Equal(0, question.TimeLeft);
    }

    [Fact]
    public void A_countdown_runs_in_real_time_and_ends_once()
    {
        Time.Scale = 0f;
        var ends = 0;
        var left = _sheet.Put(new Countdown { Value = 2000, ZeroKey = "Over" });
        left.Zero += () => ends++;
        _sheet.World.Run(1);
        left.Value = 2000;
        Assert.Equal("00:00:01", left.Shown);
        _sheet.World.Run(3);
        Assert.Equal(("Over", 1), (left.Shown, ends));
        left.Restart();
        _sheet.World.Run(3);
        Assert.Equal(2, ends);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_countdown_that_a_refresh_hides_at_its_end_still_reports_it(bool isPageSeen, int reports)
    {
        var page = _sheet.Put(new Widget());
        page.Object.Add<Scope>();
        var ends = 0;
        var left = _sheet.Put(new Countdown { Value = 2000, AtZero = () => ends++ }, page);
        _sheet.World.Run(1);
        _sheet.World.Clock.Advance(1d);
        (isPageSeen ? left : page).Visible = false;
        _sheet.World.Run(1);
        Assert.Equal(reports, ends);
    }

    [Fact]
    public void At_most_one_toggle_of_a_group_is_on()
    {
        var tabs = _sheet.Put(new Row { Left = 0, Bottom = 0 });
        var toggles = Enumerable.Range(0, 3).Select(_ => _sheet.Put(new Toggle { Width = 100, Height = 50, Group = tabs }, tabs)).ToArray();
        var changes = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            var number = i;
            toggles[i].Changed += on => changes.Add($"{number}{(on ? '+' : '-')}");
        }
        _sheet.Step();
        toggles[0].SetQuietly(true);
        _sheet.Click(toggles[2]);
        _sheet.Click(toggles[2]);
        Assert.Equal(["0-", "2+"], changes);
        Assert.Equal([false, false, true], toggles.Select(t => t.On));
    }

    [Fact]
    public void A_slider_follows_the_pointer_in_whole_numbers()
    {
        var slider = _sheet.Put(new Slider { Left = 0, Bottom = 0, Width = 400, Height = 40, Min = 0, Max = 10, Whole = true,
            KnobOverlap = 0 });
        _sheet.Step();
        _sheet.World.Input.Click(new(20f + 360f * 0.72f, 20f));
        _sheet.Step(5);
        Assert.Equal(7f, slider.Value);
        _sheet.World.Input.Press(Key.Left);
        _sheet.Step(5);
        Assert.Equal(6f, slider.Value);
    }

    private static long Number(Counter counter) => long.Parse(string.Concat(counter.Shown.Where(char.IsAsciiDigit)));
}
