namespace Drovane.Views;

/// <summary>
/// Plays sequences: those from one state of its view to another, named like "Closed-Open" or "Any-Open", and others by name.
/// </summary>
public sealed class UiAnimationSequencer : Component, IWaitable
{
    [Authored("What it can play.")] public List<Sequence> Sequences { get; init; } = [];

    private Sequence? _current;
    private Action? _done;
    private Action? _afterSkip;
    private UiAnimationSequencer? _after;
    private int _index;
    private int _round;
    private float _secondsLeft;
    private bool _isBlocked;

    /// <summary>Steps that wait for a blocker wait until this one is still.</summary>
    public UiAnimationSequencer? Blocker { get; set; }

    public bool IsPlaying => _current is not null;

    public bool IsSkipping { get; private set; }

    bool IWaitable.IsDone => !IsPlaying;

    /// <summary>Plays the way from a state to another. Without one, it is done at once.</summary>
    public void Play(string from, string to, Action? done) => Play(Find($"{from}-{to}") ?? Find("Any-" + to), done, rewind: true, null);

    /// <summary>Plays a sequence by its name. Without one, it is done at once.</summary>
    /// <param name="after">Begins only when that one has ended.</param>
    public void Play(string name, Action? done = null, bool rewind = true, UiAnimationSequencer? after = null) =>
        Play(Find(name), done, rewind, after);

    /// <summary>Ends what is playing, then plays the way from a state to another.</summary>
    public void Change(string from, string to, Action? done)
    {
        if (IsSkipping)
        {
            _afterSkip += () => Change(from, to, done);
            return;
        }

        Skip();
        Play(from, to, done);
    }

    /// <summary>Puts everything where a sequence begins.</summary>
    public void Rewind(string name)
    {
        foreach (var step in Find(name)?.Played ?? [])
            step.Prepare();
    }

    /// <summary>Jumps to the end.</summary>
    public void Skip()
    {
        if (_current is null || IsSkipping)
            return;

        IsSkipping = true;
        try
        {
            for (var i = Math.Max(0, _index); i < _current.Played.Count; i++)
                _current.Played[i].Finish(this);
        }
        finally
        {
            IsSkipping = false;
            End();
        }

        var next = _afterSkip;
        _afterSkip = null;
        next?.Invoke();
    }

    /// <summary>Done when nothing plays any more, however it ended.</summary>
    public Wait WaitAnimationCompleted() => Wait.For(this);

    /// <summary>Breaks off. Nobody is told.</summary>
    public void Reset() => Leave(isBroken: true);

    protected override void OnDisabled() => Reset();

    protected override void OnUpdate(float seconds)
    {
        if (_current is null || _after is { IsPlaying: true, IsAlive: true })
            return;

        _after = null;
        _secondsLeft -= Time.RealDelta;
        if (_isBlocked)
            _index--;
        if (_isBlocked || _index < 0 || (_secondsLeft <= 0f && !_current.Played[_index].IsWaiting))
            GoOn();
    }

    private Sequence? Find(string name) => Sequences.Find(sequence => sequence.Name == name);

    private void Play(Sequence? sequence, Action? done, bool rewind, UiAnimationSequencer? after)
    {
        if (sequence is null)
        {
            done?.Invoke();
            return;
        }

        Reset();
        _current = sequence;
        _done = done;
        _after = after;
        _index = -1;
        _secondsLeft = 0f;
        _round++;
        if (rewind)
            foreach (var step in sequence.Played)
                step.Prepare();
        if (!Object.ActiveInScene)
            Skip();
        else if (after is not { IsPlaying: true })
            GoOn();
    }

    // Steps that take no time follow each other within the frame.
    private void GoOn()
    {
        var round = _round;
        while (_current is { } sequence)
        {
            if (++_index >= sequence.Played.Count)
            {
                End();
                return;
            }

            var step = sequence.Played[_index];
            _isBlocked = step.WaitForBlocker && Blocker is { IsPlaying: true, IsAlive: true };
            if (_isBlocked)
                return;

            var seconds = step.Begin(this);
            // The step may have ended this sequence and begun another.
            if (_round != round || _current is null)
                return;

            _secondsLeft = seconds;
            if (seconds > 0f || step.IsWaiting)
                return;
        }
    }

    private void End()
    {
        var done = _done;
        Leave(isBroken: false);
        done?.Invoke();
    }

    private void Leave(bool isBroken)
    {
        var left = _current;
        _current = null;
        _done = null;
        _after = null;
        _isBlocked = false;
        foreach (var step in left?.Played ?? [])
            step.End(left!.RewindAfterPlay, isBroken);
    }
}
