namespace Drovane.Engine;

/// <summary>A number that counts to its new value, in real time.</summary>
public sealed class Counter : Label, IHear<Released>, IRemembers
{
    private Holding _holding = new();
    private long _goal;
    private long _from;
    private long _shown;
    private float _time = -1f;
    private bool _hasValue;

    [Authored("The number to show.")]
    public long Value
    {
        get;
        set
        {
            field = value;
            // What a copy is made with is no change.
            if (WasCreated)
                Consider();
        }
    }

    [Authored("Seconds for counting up.")]
    public float UpSeconds { get; set; } = 1f;

    [Authored("Seconds for counting down.")]
    public float DownSeconds { get; set; } = 0.5f;

    [Authored("Counts up to its first value too.")]
    public bool CountFirst { get; set; }

    [Authored("After the first value, shows a new one only when this id is released.", Literal = true)]
    public string? Hold { get; set; }

    [Authored("Holds back a higher value.")]
    public bool HoldUp { get; set; } = true;

    [Authored("Holds back a lower value.")]
    public bool HoldDown { get; set; }

    /// <summary>Whether a change waits to be released.</summary>
    public bool IsBehind => Value != _goal;

    public bool IsCounting => _time >= 0f;

    /// <summary>Shows the final value at once.</summary>
    public void Finish()
    {
        if (IsCounting)
            Show(_goal, stop: true);
    }

    /// <summary>Lets one change through.</summary>
    public void Release() => ((IHear<Released>)this).Hear(new(Hold));

    // What is held back is held back through a change of models too: the reward is still flying.
    void IRemembers.Forget()
    {
        if (Hold is null)
            (_hasValue, _time) = (false, -1f);
    }

    void IHear<Released>.Hear(in Released released)
    {
        if (_holding.Open(Hold, released) && IsBehind)
            Consider();
    }

    protected override void OnCreated()
    {
        if (Value != 0L)
            Consider();
    }

    protected override void OnDisabled() => Finish();

    protected override void OnUpdate(float seconds)
    {
        if (!IsCounting)
            return;

        _time += Time.RealDelta;
        var share = _time / (_goal > _from ? UpSeconds : DownSeconds);
        if (share >= 1f || float.IsNaN(share))
            Show(_goal, stop: true);
        else
            Show(_from + (long)((_goal - _from) * (double)share), stop: false);
    }

    private protected override string Compose()
    {
        var number = Scope.NumberText(_shown);
        return Key is { Length: > 0 } key ? Translate?.Invoke(key, [number]) ?? number : number;
    }

    private void Consider()
    {
        if (_hasValue && Value == _goal)
        {
            _holding.Close();
            return;
        }
        if (!_holding.Allows(Hold, Value > _goal, HoldUp, HoldDown))
            return;

        var counts = (_hasValue || CountFirst) && Object is { ActiveInScene: true };
        (_from, _goal, _hasValue) = (_shown, Value, true);
        _holding.Close();
        if (counts)
            _time = 0f;
        else
            Show(_goal, stop: true);
    }

    private void Show(long value, bool stop)
    {
        if (stop)
            _time = -1f;
        if (value == _shown)
            return;

        _shown = value;
        Reword();
    }
}
