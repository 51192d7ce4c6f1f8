using Drovane.App;
using Drovane.DebugTools;

namespace Drovane.Autoplay;

/// <summary>A wanderer's days: it starts the game, lets him play, closes it wherever he is, and starts it again from the save.</summary>
public sealed class Walk : IDisposable
{
    private const int ShortestNightHours = 6;
    private const int LongestNightHours = 40;

    private readonly WanderPlan _plan;
    private readonly ManualClock _clock;
    private readonly Random _chance;
    private readonly Logbook _logbook;
    private readonly ViewAlbum? _album;
    private int _day = 1;
    private double _dayEndsAt;

    /// <summary>Starts the game in the present data folder. The clock is the game's, and whoever runs the steps moves it.</summary>
    public Walk(WanderPlan plan, ManualClock clock)
    {
        (_plan, _clock) = (plan, clock);
        _chance = new Random(plan.Seed);
        _album = plan.ShotsFolder is { } folder ? new ViewAlbum(Directory.CreateDirectory(folder).FullName) : null;
        Wanderer = new Wanderer(plan.Seed) { Aim = plan.Aims.Count > 0 ? OpenAim : null, HoldsStill = () => _album is { IsWaiting: true } };
        _logbook = new Logbook(Wanderer, plan.Seed);
        _dayEndsAt = Time.Real + plan.MinutesADay * 60d;
        Machine.IsUnattended = true;
        Input.Source = Wanderer;
        Launch(plan.Preset == Presets.NewPlayer ? null : ApplyPreset);
    }

    public Wanderer Wanderer { get; }

    public WanderReport Report => _logbook.Report;

    public bool IsOver => _day > _plan.Days;

    /// <summary>The whole walk without a window, in a data folder of its own.</summary>
    public static WanderReport Take(WanderPlan plan, DateTime today, Action<Walk>? afterStep = null)
    {
        using var game = new HeadlessGame(plan.Seed, today);
        using var walk = new Walk(plan, game.World.Clock);
        while (!walk.IsOver)
        {
            game.World.Step();
            walk.AfterStep(wasDrawn: false);
            afterStep?.Invoke(walk);
        }
        return walk.Report;
    }

    public void AfterStep(bool wasDrawn)
    {
        if (IsOver)
            return;

        _logbook.NoteStep();
        if (wasDrawn)
            _album?.Look();
        if (Wanderer.Stuck is { } why)
        {
            _logbook.NoteStuck(why);
            EndDay();
        }
        else if (Time.Real >= _dayEndsAt)
            EndDay();
        else if (Machine.TakeWishToQuit())
            Restart();
        else
            Wanderer.Think();
    }

    public void Dispose() => _logbook.Dispose();

    private void EndDay()
    {
        _day++;
        _dayEndsAt = Time.Real + _plan.MinutesADay * 60d;
        if (!IsOver)
            Restart(TimeSpan.FromMinutes(_chance.Next(ShortestNightHours * 60, LongestNightHours * 60)));
    }

    private void Restart(TimeSpan after = default)
    {
        HeadlessGame.Quit();
        _clock.UtcNow += after;
        Wanderer.Wake();
        Launch(null);
    }

    private void Launch(Action? prepare) =>
        new GameLaunch { Environment = _plan.Environment, ShowsSplash = true, Prepare = prepare }.RunAsync().WrapErrors();

    // What the preset runs is nothing that he has found.
    private void ApplyPreset()
    {
        Presets.Apply(_plan.Preset);
        Report.CommandsRun.Clear();
    }

    private void OpenAim() => GameEntry.OpenAsync(_plan.Aims[_chance.Next(_plan.Aims.Count)]).WrapErrors();
}
