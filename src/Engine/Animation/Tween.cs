namespace Drovane.Engine;

/// <summary>Changes a value over time. It runs from the moment it is made and ends silently with its object.</summary>
public abstract partial class Tween : IWaitable
{
    private readonly float _seconds;
    private float _delay;
    private float _time;
    private int _rounds = 1;
    private bool _yoyo;
    private bool _keep;
    private bool? _real;
    private bool _hasBegun;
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
    public static void KillAll(SceneObject o) => Motion.KillAll(o);

    internal virtual void KillFor(SceneObject o)
    {
        if (Target == o)
            Kill();
    }

    internal void Step()
    {
        _real ??= IsRealByPlace;
        Seek(_time + (_real.Value ? Time.RealDelta : Time.Delta));
    }

    /// <summary>Shows the state at that time, whichever way it lies.</summary>
    internal void Seek(float time)
    {
        if (_isKilled)
            return;

        if (HasLost)
        {
            Kill();
            return;
        }

        var length = Length;
        _time = MathF.Min(time, length);
        _hasEnded &= _time >= length;
        if (_time < _delay && !_hasBegun)
            return;

        if (!_hasBegun)
        {
            _hasBegun = true;
            Begin();
        }
        ShowNow();
        if (_time >= length && !_hasEnded)
            End();
    }

    internal virtual bool IsRealByPlace => Target is not null && Motion.IsReal(Target);

    /// <summary>The present value becomes the start.</summary>
    private protected abstract void Begin();

    /// <summary>The given value becomes the start, the present one the end.</summary>
    private protected abstract void BeginFrom();

    /// <summary>Shows a share of the way.</summary>
    private protected abstract void Show(float part);

    /// <summary>Shows a moment of a round.</summary>
    private protected virtual void ShowAt(int round, float seconds) => Show(_ease.At(Seconds > 0f ? seconds / Seconds : 1f));

    private void ShowNow()
    {
        var round = RoundAt(_time);
        var before = round == 0 ? 0f : round * Seconds;
        var seconds = Math.Clamp(_time - _delay - before, 0f, Seconds);
        ShowAt(round, _yoyo && (round & 1) == 1 ? Seconds - seconds : seconds);
    }

    private int RoundAt(float time)
    {
        if (Seconds <= 0f || time <= _delay)
            return 0;

        var round = (int)((time - _delay) / Seconds);
        return _rounds == 0 ? round : Math.Min(round, _rounds - 1);
    }

    private void End()
    {
        _hasEnded = true;
        IsPlaying = false;
        _then?.Invoke();
    }
}
