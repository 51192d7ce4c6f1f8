using Drovane.Model.Timers;

namespace Drovane.GameTests.Model;

public sealed class TimerTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(false, 60, 61, 0, 1)]
    [InlineData(true, 60, 61, 59_000, 1)]
    [InlineData(false, 0, 61, 0, 0)]
    [InlineData(true, 4_000_000, 1_000_000, 3_000_000_000, 0)]     // longer than 32 bits of milliseconds
    public void Timers_count_intervals(bool looping, int interval, int passed, long timeLeft, int intervals)
    {
        var timer = new TimerModel { Looping = looping, TimerIntervalSeconds = interval };
        _player.Clock.Advance(passed);
        Assert.Equal((timeLeft, intervals), (timer.TimeLeft, timer.IntervalsPassed));
    }

    [Theory]
    [InlineData(true, 120)]
    [InlineData(false, 150)]
    public void A_fixed_schedule_keeps_its_grid(bool isFixed, int expectedSeconds)
    {
        var timer = new TimerModel { FixedSchedule = isFixed, TimerIntervalSeconds = 60 };
        var start = timer.StartTime;
        _player.Clock.Advance(150);
        timer.Restart();
        Assert.Equal(expectedSeconds * 1000, timer.StartTime - start);
    }

    [Fact]
    public void Timers_align_to_a_time_of_day()
    {
        var timer = new TimerModel { TimerIntervalSeconds = 4 * 3600 };
        timer.AlignToTimeOfDay("9:00");     // it is noon
        Assert.Equal(9, ModelTimeHelpers.GetDatime(timer.StartTime).Hour);
    }

    [Fact]
    public void Used_actions_come_back_at_the_time_of_day()
    {
        var chests = new MultipleActionsPerTimeRangeModel();
        chests.Init(3);
        for (var i = 0; i < 3; i++)
        {
            Assert.True(chests.CanDoAction());
            chests.DidAction();
        }

        Assert.False(chests.CanDoAction());
        Assert.Equal(21 * 3600 * 1000, chests.MilliSecondsLeftForNextAction());
        _player.Clock.Advance(21 * 3600 + 1);
        Assert.True(chests.CanDoAction(uncountedActionsToAdd: 2));
        Assert.Equal(3, chests.NumberActionsLeft());
    }

    [Fact]
    public void Cooldowns_end()
    {
        var cooldowns = new CooldownModel();
        Assert.True(cooldowns.HasCooledDown("Gift", "1d"));
        cooldowns.StartCooldown("Gift");
        Assert.False(cooldowns.HasCooledDown("Gift", "1h"));
        _player.Clock.Advance(3601);
        Assert.True(cooldowns.HasCooledDown("Gift", "1h"));
    }
}
