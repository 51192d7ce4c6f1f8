namespace Drovane.Kit;

/// <summary>A bar in the room. What was lost stays for a moment.</summary>
public class ProgressBar : Component
{
    private const float StillMoving = 0.001f;

    private float _shown;
    private float _delayed;
    private float _delayLeft;
    private float _bumpLeft;
    private long _smoothFrom;
    private Vector2 _scale;

    [Authored("The filled part. It begins at the left end.", Required = true)] public Line? Foreground { get; init; }

    [Authored("Shows what was just lost.")] public Line? Delayed { get; init; }

    [Authored("The whole length, behind both.")] public Line? Back { get; init; }

    [Authored("Length when full.")] public float Width { get; set; } = 1f;

    [Authored("Seconds in which it would fill from empty to full; 0 jumps.")] public float Smooth { get; set; } = 0.3f;

    [Authored("Seconds before what was lost begins to go.")] public float Delay { get; set; } = 0.4f;

    [Authored("How much it grows for a moment at each change, as a share.")] public float Bump { get; set; }

    [Authored("For how long.")] public float BumpSeconds { get; set; } = 0.2f;

    /// <summary>The value it goes to, 0 to 1.</summary>
    public float Progress { get; private set; }

    public bool IsAnimating => MathF.Abs(_shown - Progress) > StillMoving;

    private bool IsSmooth => Smooth > 0f && Time.Frame >= _smoothFrom;

    public virtual void Set(float value, float minimum, float maximum)
    {
        var progress = maximum > minimum ? Math.Clamp((value - minimum) / (maximum - minimum), 0f, 1f) : 0f;
        if (progress == Progress)
            return;

        if (progress < Progress)
            _delayLeft = Delay;
        Progress = progress;
        if (Bump != 0f && IsSmooth)
            _bumpLeft = BumpSeconds;
    }

    /// <summary>Jumps to its values for a number of frames: at the start, after a swap.</summary>
    public void SuspendSmoothing(int frames) => _smoothFrom = Time.Frame + frames;

    public void Finish()
    {
        _shown = Progress;
        _delayed = Progress;
        _bumpLeft = 0f;
        Show();
    }

    protected override void OnCreated() => _scale = Object.LocalScale;

    protected override void OnEnabled() => Finish();

    protected override void OnUpdate(float seconds)
    {
        if (_shown == Progress && _delayed == Progress && _bumpLeft <= 0f)
            return;

        if (!IsSmooth)
        {
            Finish();
            return;
        }

        var step = seconds / Smooth;
        _shown += Math.Clamp(Progress - _shown, -step, step);
        _delayLeft -= seconds;
        if (_delayed < _shown)
            _delayed = _shown;
        else if (_delayLeft <= 0f)
            _delayed = MathF.Max(_delayed - step, _shown);
        _bumpLeft = MathF.Max(_bumpLeft - seconds, 0f);
        Show();
    }

    private void Show()
    {
        Fill(Back, 0f, 1f);
        Fill(Foreground, 0f, _shown);
        Fill(Delayed, _shown, _delayed);
        var bump = BumpSeconds > 0f ? MathF.Sin(_bumpLeft / BumpSeconds * MathF.PI) * Bump : 0f;
        Object.LocalScale = _scale * (1f + bump);
    }

    private void Fill(Line? line, float from, float to)
    {
        if (line is null)
            return;

        line.Visible = to > from;
        (line.From, line.To) = (new(from * Width, 0f), new(to * Width, 0f));
    }
}
