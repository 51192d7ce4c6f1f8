using Drovane.Kit;
using Drovane.Services;

namespace Drovane.GameTests.Kit;

/// <summary>The smaller parts of a room.</summary>
public sealed class RoomPartsTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose()
    {
        ServiceLocator.Remove<PauseService>();
        Time.Scale = 1f;
        _world.Dispose();
        Assert.Empty(_world.Errors);
    }

    [Theory]
    [InlineData(true, 1f, 1f, 45f, 45f)]
    [InlineData(false, -1f, 1f, -45f, 45f)]
    [InlineData(false, -1f, 0f, 0f, 0f)]
    [InlineData(true, 1f, -1f, -45f, -45f)]
    public void Straight_ahead_is_0_degrees_on_both_sides(bool isFacingRight, float x, float y, float angle, float elevation)
    {
        var o = new SceneObject("Fighter", active: false);
        o.Add<BoxCollider>();
        o.Add<Controller>();
        var character = o.Add(new Character { CharacterModel = new SceneObject("Model", o) });
        var aim = new SceneObject("Weapon", character.CharacterModel).Add<WeaponAim>();
        o.Active = true;
        character.Face(isFacingRight ? Facing.Right : Facing.Left);

        aim.SetCurrentAim(new(x, y));
        Assert.Equal(angle, aim.CurrentAngle, 0.01f);
        Assert.Equal(elevation, aim.CurrentAngleRelative, 0.01f);
        character.Flip();
        Assert.Equal(elevation, aim.CurrentAngleRelative, 0.01f);
    }

    [Fact]
    public void A_hard_hit_stops_the_room_for_a_moment_and_a_pause_for_as_long_as_it_lasts()
    {
        var pause = new SceneObject("Pause").Add<PauseService>();
        ServiceLocator.Register(() => pause);
        new SceneObject("Time").Add<TimeManager>();
        Assert.Equal(0.5d, Passed(0.5d), 2);
        Bus.Raise(new TimeScaleEvent(0.5f, 1f));
        Bus.Raise(new FreezeFrame(0.1f));
        Assert.Equal(0.2d, Passed(0.5d), 0.04d);
        Assert.Equal(0.75d, Passed(1d), 0.05d);

        // A pause takes nothing from a slow moment.
        Bus.Raise(new TimeScaleEvent(0.5f, 1f));
        var screen = new Screenful { IsPaused = true };
        pause.RegisterPauseProvider(screen);
        Assert.Equal(0d, Passed(2d), 0.02d);
        pause.UnregisterPauseProvider(screen);
        Assert.Equal(1.5d, Passed(2d), 0.04d);
    }

    [Fact]
    public void A_bar_shows_for_a_moment_what_was_lost()
    {
        var o = new SceneObject("Bar", active: false);
        var (full, lost) = (new SceneObject("Full", o).Add<Line>(), new SceneObject("Lost", o).Add<Line>());
        var bar = o.Add(new ProgressBar { Foreground = full, Delayed = lost, Width = 2f, Smooth = 0.2f, Delay = 0.4f });
        bar.Set(100f, 0f, 100f);
        o.Active = true;
        Assert.Equal(2f, full.To.X);

        bar.Set(25f, 0f, 100f);
        _world.Run(0.3d);
        Assert.Equal((0.5f, 0.5f, 2f), (full.To.X, lost.From.X, lost.To.X));
        _world.Run(0.5d);
        Assert.False(lost.Visible || bar.IsAnimating);

        bar.SuspendSmoothing(3);
        bar.Set(50f, 0f, 100f);
        _world.Step();
        Assert.Equal(1f, full.To.X);
    }

    [Fact]
    public void A_bar_over_a_head_appears_with_the_first_hit_and_goes_after_a_while()
    {
        var fighter = new SceneObject("Fighter", active: false) { Position = new(4f, 0f) };
        var bar = fighter.Add(new FloatingHealthBar { Template = Assets.Template("Hud/HealthBar")!.Require<ProgressBar>(), Size = 2f,
            HideAfter = 1f });
        fighter.Active = true;
        bar.Set(100, 100, show: false);
        Assert.False(bar.Bar!.Object.ActiveInScene);

        bar.Set(50, 100, show: true);
        _world.Run(0.5d);
        Assert.True(bar.Bar.Object.ActiveInScene);
        Assert.Equal((3f, 1f), (bar.Bar.Position.X, bar.Bar.Foreground!.To.X));
        _world.Run(0.6d);
        Assert.False(bar.Bar.Object.ActiveInScene);
    }

    [Theory]
    [InlineData(null, 3f, true)]
    [InlineData(1, 12f, false)]
    [InlineData(7, 3f, true)]
    public void The_hero_comes_in_at_the_stored_entry_or_at_the_start(int? entry, float x, bool isFacingRight)
    {
        var template = new SceneObject("Hero", active: false);
        template.Add<BoxCollider>();
        template.Add<Controller>();
        var hero = template.Add<Character>();
        template.Active = true;
        new SceneObject("Managers").Add(new GameManager { StoredCharacter = hero,
            StoredEntry = entry is { } i ? new(i, Facing.Left) : null });
        var places = new[] { 3f, 6f, 12f }.Select(at => new SceneObject("Place") { Position = new(at, 0f) }.Add<Checkpoint>()).ToList();
        var room = new SceneObject("Room").Add(new LevelManager { CurrentCheckpoint = places[0], EntryPoints = [places[1], places[2]] });

        _world.Step();
        var player = Assert.Single(room.Players);
        Assert.NotSame(hero, player);
        Assert.Equal((x, isFacingRight), (player.Position.X, player.IsFacingRight));
    }

    private double Passed(double realSeconds)
    {
        var before = Time.Now;
        _world.Run(realSeconds);
        return Time.Now - before;
    }

    private sealed class Screenful : IPauseProvider
    {
        public bool IsPaused { get; init; }

        public float RequestedTimeScale => 1f;
    }
}
