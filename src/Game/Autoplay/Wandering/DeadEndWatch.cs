namespace Drovane.Autoplay;

/// <summary>Tells when a player would give up: nothing can be pressed, or nothing that is pressed leads back to lobby or room.</summary>
internal sealed class DeadEndWatch
{
    private const double Patience = 20d;
    // For a screen that keeps showing something new, but has no way out.
    private const double MostSecondsOfTrying = 150d;

    private readonly HashSet<string> _seen = [];
    private List<IViewBase> _toClose = [];
    private double _lastChance = Time.Real;
    private double _lastNews;
    private double _lastProgress;

    /// <summary>The wanderer looks for the way back.</summary>
    public bool IsHomeward { get; private set; }

    /// <summary>Why it is stuck; null while it is not.</summary>
    public string? Verdict =>
        Time.Real - _lastChance > Patience ? $"nothing could be pressed for {Patience} s"
        : IsHomeward && (Time.Real - _lastNews > Patience || Time.Real - _lastProgress > MostSecondsOfTrying) ? "nothing leads back"
        : null;

    public void TurnHomeward()
    {
        IsHomeward = true;
        _seen.Clear();
        _toClose = [.. Whereabouts.OpenViews];
        _lastNews = _lastProgress = Time.Real;
    }

    public void ArriveHome() => IsHomeward = false;

    /// <summary>A room is playing, or there is something to press.</summary>
    public void NoteChance() => _lastChance = Time.Real;

    /// <summary>On the way back it counts that a view has closed, or that one says what it has not said before.</summary>
    public void LookForProgress()
    {
        if (_toClose.RemoveAll(static view => !Whereabouts.OpenViews.Contains(view)) > 0)
            _lastNews = _lastProgress = Time.Real;
        if (_seen.Add(Whereabouts.Name + Whereabouts.Words()))
            _lastNews = Time.Real;
    }
}
