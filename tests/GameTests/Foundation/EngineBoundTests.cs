using Drovane.Services;

namespace Drovane.GameTests.Foundation;

public sealed class EngineBoundTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly QuietWorld _services = new();
    private readonly Ads _ads = new();

    public EngineBoundTests()
    {
        Time.Clock = _world.Clock;
        _services.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        _services.Add<IMediation>(_ads);
    }

    public void Dispose()
    {
        Audio.SoundOn = true;
        _services.Dispose();
        _world.Dispose();
    }

    [Fact]
    public void Switches_are_kept_and_obeyed()
    {
        var audio = new AudioManager();
        audio.Init();
        Assert.True(audio.MusicOn && audio.SfxOn && Audio.SoundOn);

        audio.SetMusicOn(false);
        audio.SetSfxOn(false);
        var later = new AudioManager();
        later.Init();
        Assert.False(later.MusicOn || later.SfxOn || Audio.SoundOn);
        Assert.False(later.HasSound("NoSuchSound", suppressWarnings: true));
    }

    [Fact]
    public void Ads_are_heard_until_the_manager_goes()
    {
        var audio = new AudioManager();
        audio.Init();
        audio.Init();
        Assert.Equal(2, _ads.Listeners);
        audio.Destroy();
        Assert.Equal(0, _ads.Listeners);
    }

    [Fact]
    public void Fade_hides_the_screen_even_during_a_pause()
    {
        var states = new SceneObject("States").Add(new GameStateManager());
        states.GoToState(new Plain());
        _world.Until(() => !states.IsTransitioning);
        Time.Scale = 0f;
        states.GoToState(new Plain(), new ScreenFadeGameTransition(0.2f));
        var cover = Scenes.First<Panel>()!;
        Assert.Equal(0f, cover.Alpha);

        _world.Run(0.1);
        Assert.InRange(cover.Alpha, 0.2f, 0.9f);
        _world.Until(() => !states.IsTransitioning, seconds: 1);
        Assert.False(cover.IsAlive);
    }

    [Fact]
    public void Frame_rate_counts_drawn_frames()
    {
        var fps = new SceneObject("Fps").Add(new FpsCalculator());
        fps.Init();
        Draw(frames: 32, stepsForEach: 1);
        Assert.Equal((60, 60f, 60f), (fps.CurrentFps, fps.MinFps, fps.AverageFps));

        // Two steps for each picture, then a pause that must not count.
        Draw(frames: 17, stepsForEach: 2);
        Time.Scale = 0f;
        _world.Run(3);
        Time.Scale = 1f;
        Draw(frames: 17, stepsForEach: 2);
        Assert.Equal((30, 30f, 60f), (fps.CurrentFps, fps.MinFps, fps.MaxFps));
    }

    [Fact]
    public void Timed_objects_come_and_go()
    {
        var sign = new SceneObject("Sign", active: false);
        var timing = new SceneObject("Timing").Add(new GameObjectEnablerWithTiming
        {
            TimingItems = { new TimingItem { Object = sign, DelayBeforeActivation = 1f, DelayBeforeDeactivation = 3f } },
        });
        Assert.Equal([false, true, false], new[] { 0.5, 1.0, 2.0 }.Select(IsThereAfter));

        timing.Object.Active = false;
        timing.Object.Active = true;
        Assert.Equal([false, true], new[] { 0.5, 1.0 }.Select(IsThereAfter));
        timing.Enabled = false;
        Assert.False(sign.Active);

        bool IsThereAfter(double seconds)
        {
            _world.Run(seconds);
            return sign.Active;
        }
    }

    [Fact]
    public void Animation_runs_on_during_a_pause()
    {
        var animation = new SceneObject("Lid", active: false);
        animation.Add(new ClipPlayer { Clips = { new Clip { Name = "Open", Seconds = 1f } }, Auto = false });
        var player = animation.Add(new TimeScaleIndependentAnimation());
        animation.Active = true;
        Time.Scale = 0f;
        var ends = 0;
        player.Play("Open", () => ends++);

        _world.Run(0.9);
        Assert.Equal(0, ends);
        _world.Run(0.5);
        Assert.Equal(1, ends);
    }

    private void Draw(int frames, int stepsForEach)
    {
        for (var i = 0; i < frames; i++)
        {
            _world.Step(stepsForEach - 1);
            _world.Clock.Advance(Time.Step);
            Loop.Step(static () => { });
        }
    }

    private sealed class Plain : GameState;

    private sealed class Ads : IronSourceMediation, IMediation
    {
        public new event Action<string, string>? OnStartPlayingAd;

        public new event Action<bool, AdShownParameters?>? OnAdShown;

        public int Listeners => (OnStartPlayingAd?.GetInvocationList().Length ?? 0) + (OnAdShown?.GetInvocationList().Length ?? 0);
    }
}
