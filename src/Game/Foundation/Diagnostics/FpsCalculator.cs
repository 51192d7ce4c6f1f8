namespace Drovane.Foundation;

/// <summary>Counts how often the screen is drawn a second, while the game isn't paused.</summary>
public sealed class FpsCalculator : Component
{
    public const int MostFps = 300;

    private float _updateInterval = 0.5f;
    private int _averageSamplesNumber;
    private long _framesAtStart;
    private double _secondsAtStart;
    private bool _isMeasuring;
    private bool _paused;

    /// <summary>Of the last interval.</summary>
    public int CurrentFps { get; private set; }

    /// <summary>The mean of all intervals since <see cref="Init"/>.</summary>
    public float AverageFps { get; private set; }

    public float MinFps { get; private set; } = int.MaxValue;

    public float MaxFps { get; private set; }

    /// <summary>Begins anew.</summary>
    /// <param name="overrideUpdateInterval">Seconds of an interval; −1 leaves it as it is.</param>
    public void Init(float overrideUpdateInterval = -1f)
    {
        if (overrideUpdateInterval != -1f)
            _updateInterval = overrideUpdateInterval;
        _averageSamplesNumber = 0;
        MinFps = int.MaxValue;
        MaxFps = 0f;
        _paused = false;
        Reset();
    }

    /// <summary>Begins the interval anew, with the next frame.</summary>
    public void Reset() => _isMeasuring = false;

    public void Pause() => _paused = true;

    public void UnPause() => _paused = false;

    protected override void OnUpdate(float seconds)
    {
        if (_paused || seconds <= 0f)
        {
            Reset();
            return;
        }

        var passed = Time.Clock.RealSeconds - _secondsAtStart;
        if (!_isMeasuring)
            Begin();
        else if (passed >= _updateInterval)
            Take((int)Math.Min(MostFps, Math.Round((Perf.FramesDrawn - _framesAtStart) / passed)));
    }

    private void Begin() => (_isMeasuring, _framesAtStart, _secondsAtStart) = (true, Perf.FramesDrawn, Time.Clock.RealSeconds);

    private void Take(int fps)
    {
        CurrentFps = fps;
        MinFps = MathF.Min(MinFps, fps);
        MaxFps = MathF.Max(MaxFps, fps);
        AverageFps += (fps - AverageFps) / ++_averageSamplesNumber;
        Begin();
    }
}
