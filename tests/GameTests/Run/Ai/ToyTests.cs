namespace Drovane.GameTests.Run.Ai;

/// <summary>What the toys of the nursery do together, and what their room does with them.</summary>
public sealed class ToyTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(0, 3.7f)]
    [InlineData(2, 5.3f)]
    [InlineData(4, 7.3f)]
    public void The_fewer_tin_soldiers_are_left_the_faster_they_advance(int fallen, float fastest)
    {
        _room.AddHero(0f, 12f);
        _room.Add("EnemyTinFive", 0f, 0.7f);
        _room.Run(0.6f);
        var soldiers = _room.Manager.Enemies.ToList();
        Assert.Equal(5, soldiers.Count);
        foreach (var soldier in soldiers.Take(fallen))
            soldier.Health!.Kill();

        var speed = 0f;
        for (var i = 0; i < 60 * 6; i++)
        {
            _room.World.Step();
            speed = MathF.Max(speed, MathF.Abs(soldiers[^1].Controller.Speed.X));
        }
        Assert.InRange(speed, fastest - 0.3f, fastest + 0.3f);
    }

    [Fact]
    public void Birds_leave_the_clock_both_ways_and_hurt_as_its_row_says()
    {
        var (left, right) = (_room.AddHero(-6f, 5f), _room.AddHero(6f, 5f));
        _room.Add("EnemyCuckooClock", 0f, 5f);
        _room.Run(5.5f);
        foreach (var hero in new[] { left, right })
            Assert.Equal(90, hero.Health!.MaximumHealth - hero.Health.CurrentHealth);
    }

    [Fact]
    public void A_bar_carries_for_four_beats_and_is_gone_for_four()
    {
        var bar = Assets.Template("BeatBar")!.Copy(at: new Vector2(0f, 5f));
        var top = bar.GetBelow<Block>(inactive: true)!;
        var changes = new List<double>();
        var (was, start) = (top.Object.Active, Time.Now);
        for (var i = 0; i < 60 * 9; i++)
        {
            _room.World.Step();
            if (top.Object.Active != was)
                changes.Add(Math.Round(Time.Now - start, 1));
            was = top.Object.Active;
        }
        Assert.Equal([2.5, 5.0, 7.5], changes);
    }
}
