namespace Drovane.Engine;

/// <summary>Time left, by the clock: it runs on during a pause, while it is not shown and while the machine sleeps.</summary>
public sealed class Countdown : Label, IRemembers
{
    private double _end;
    private long _begunWith = -1;
    private long _shownSeconds = -1;
    private bool _isRunning;

    /// <summary>Writes milliseconds in one of the game's forms.</summary>
    public static Func<long, string, string> Format { get; set; } = static (ms, _) => TimeSpan.FromMilliseconds(ms).ToString(@"hh\:mm\:ss");

    [Authored("Milliseconds left. The same number again lets it run on.")]
    public long Value
    {
        get;
        set
        {
            field = value;
            if (_isRunning && value == _begunWith)
                return;

            _begunWith = value;
            Restart();
        }
    }

    [Authored("How the time is written, by the name of one of the game's forms.", Literal = true)]
    public string Form { get; set; } = "";

    [Authored("The id of the text shown at zero.", Literal = true, IsTextId = true)]
    public string? ZeroKey { get; set; }

    [Authored("The shown time stands still, the time itself runs on.")]
    public bool Paused { get; set; }

    [Authored("It waits while the player is away or in another window: for what is asked of him at this moment.")]
    public bool WaitsAsleep { get; set; }

    [Authored("Shows the part that is left, such as a ring.")]
    public Image? Image { get; set; }

    [Authored("What happens when nothing is left.")]
    public Action? AtZero { get; set; }

    /// <summary>Raised once, when nothing is left.</summary>
    public event Action? Zero;

    /// <summary>Milliseconds left now.</summary>
    public long TimeLeft => Math.Max(0L, (long)Math.Round(_end - Now));

    private double Now => WaitsAsleep ? Time.Real * 1000d : Time.Clock.UtcNow.Ticks / (double)TimeSpan.TicksPerMillisecond;

    /// <summary>Begins again with the value it began with.</summary>
    public void Restart()
    {
        Paused = false;
        _end = Now + _begunWith;
        // Begun anew before it saw itself reach 0, it still reports that end.
        _isRunning |= _begunWith > 0;
        ShowLeft();
    }

    void IRemembers.Forget() => (_begunWith, _isRunning) = (-1, false);

    protected override void OnUpdate(float seconds)
    {
        if (!_isRunning || Paused)
            return;

        if (WaitsAsleep && !Loop.IsFocused)
            _end += Time.RealDelta * 1000d;
        ShowLeft();
        ReportEnd();
    }

    // A refresh that hides it because nothing is left may come before its own step. What is around it is still on the screen then.
    protected override void OnDisabled()
    {
        if (_isRunning && TimeLeft == 0 && Object.GetAbove<Scope>() is { Object.ActiveInScene: true })
            After(0f, ReportEnd);
    }

    private protected override string Compose()
    {
        if (TimeLeft == 0 && ZeroKey is { Length: > 0 } zero)
            return Translate?.Invoke(zero, []) ?? zero;

        var time = Format(TimeLeft, Form);
        return Key is { Length: > 0 } key ? Translate?.Invoke(key, [time, .. With ?? []]) ?? time : time;
    }

    private void ReportEnd()
    {
        if (!_isRunning || TimeLeft > 0)
            return;

        _isRunning = false;
        AtZero?.Invoke();
        Zero?.Invoke();
        // Nobody is told, so everything is read anew: what is shown only while time is left goes with it.
        if (AtZero is null && Zero is null)
            Scope.RefreshAllSoon();
    }

    private void ShowLeft()
    {
        if (Image.Exists() && _begunWith > 0)
            Image.Fill = (float)TimeLeft / _begunWith;
        // Nothing is written more often than once a second.
        var whole = (TimeLeft + 999L) / 1000L;
        if (whole == _shownSeconds)
            return;

        _shownSeconds = whole;
        Reword();
    }
}
