namespace Drovane.Engine;

/// <summary>Changes a value over time. It runs from the moment it is made and ends silently with its object.</summary>
public abstract partial class Tween : IWaitable
{
    private readonly float _seconds;
    private float _delay;
    private int _rounds = 1;
    private bool _yoyo;
    private bool _keep;
    private bool? _real;
    private bool _hasEnded;
    private bool _isKilled;
    private Ease _ease = Engine.Ease.OutQuad;
    private Action? _then;

    private protected Tween(SceneObject? target, float seconds) => (Target, _seconds) = (target, MathF.Max(seconds, 0f));

    /// <summary>Still running, pausing, or kept to be rewound.</summary>
    public bool IsActive => !_isKilled && (!_hasEnded || _keep);

    public bool IsPlaying { get; private set; } = true;

    bool IWaitable.IsDone => IsOver;

    internal SceneObject? Target { get; }

    /// <summary>In the list of those that are moved on.</summary>
    internal bool IsListed { get; set; }

    /// <summary>Belongs to a row, which moves it on.</summary>
    internal bool IsInRow { get; set; }

    internal bool IsWanted => !_isKilled && !_hasEnded && !IsInRow;

    /// <summary>Seconds from its start to its end, delay and rounds included.</summary>
    internal float Length => _rounds == 0 ? float.PositiveInfinity : _delay + Seconds * _rounds;

    internal bool IsOver => _isKilled || _hasEnded;

    internal bool IsLost => _isKilled || HasLost;

    private protected virtual float Seconds => _seconds;

    private protected bool IsYoyo => _yoyo;

    private protected virtual bool HasLost => Target is { IsAlive: false };

    // Settings.

    /// <summary>Runs from the given value to the present one. Shows the given one at once.</summary>
    public Tween From()
    {
        Target?.Widget?.Settle();
        BeginFrom();
        _hasBegun = true;
        ShowAt(0, 0f);
        return this;
    }

    public Tween Ease(Ease ease)
    {
        _ease = ease;
        return this;
    }

    public Tween Delay(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>On real time it runs on during a pause. Left out, that depends on where its object stands.</summary>
    public Tween Real(bool on = true)
    {
        _real = on;
        return this;
    }

    /// <summary>Repeats that many times in all, 0 for ever; with <paramref name="yoyo"/> every second time backwards.</summary>
    public Tween Loop(int times = 0, bool yoyo = false)
    {
        (_rounds, _yoyo) = (Math.Max(times, 0), yoyo);
        return this;
    }

    /// <summary>Called when it has reached its end, not when it is killed.</summary>
    public Tween Then(Action action)
    {
        _then += action;
        return this;
    }

    /// <summary>May be rewound and played again after its end.</summary>
    public Tween Keep()
    {
        _keep = true;
        return this;
    }

    // Control.

    public Tween Play()
    {
        if (!IsActive || _hasEnded)
            return this;

        IsPlaying = true;
        if (!IsInRow)
            Motion.Add(this);
        return this;
    }

    public Tween Pause()
    {
        IsPlaying = false;
        return this;
    }

    /// <summary>Back to the start, delay included, where it waits to be played.</summary>
    public Tween Rewind()
    {
        if (!IsActive)
            return this;

        IsPlaying = false;
        Seek(0f);
        return this;
    }

    /// <summary>Jumps to the end; an endless one to the end of its round.</summary>
    public void Finish()
    {
        if (_isKilled || _hasEnded)
            return;

        if (_rounds == 0)
            _rounds = RoundAt(_time) + 1;
        Seek(Length);
    }

    /// <summary>Stops where it is and calls nothing.</summary>
    public void Kill()
    {
        _isKilled = true;
        IsPlaying = false;
    }

    public Wait.Awaiter GetAwaiter() => Wait.For(this).GetAwaiter();

    /// <summary>Ends all tweens of an object, those in rows too.</summary>
    public static void KillAll(SceneObject o) => Motion.KillAll(o, below: false);
}
