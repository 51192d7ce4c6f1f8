namespace Drovane.Engine;

/// <summary>A bar that fills to its value, in real time. What was lost stays bright for a moment.</summary>
public sealed class Bar : Panel, IHear<Released>, IRemembers
{
    private const float LostSeconds = 0.4f;
    private const float LostPerSecond = 1.2f;

    private static readonly Color LostColor = Color.FromHex(0xfff0d0);

    private Holding _holding = new();
    private float _goal = float.NaN;
    private float _shown;
    private float _from;
    private float _time = -1f;
    private float _length;
    private int _wraps;
    private float _lost;
    private float _lostWait;
    private long _levelSeen;
    private bool _isAsked;

    [Authored("The filled part, 0 to 1.")]
    public float Value
    {
        get;
        set
        {
            field = value;
            _isAsked = true;
        }
    }

    [Authored("Seconds for filling up to a new value.")]
    public float Seconds { get; set; } = 2f;

    [Authored("Seconds for going down to a new value.")]
    public float DownSeconds { get; set; }

    [Authored("Fills up to its first value too.")]
    public bool FillFirst { get; set; }

    [Authored("The level beside it: when it rises, the bar fills, wraps and fills again.")]
    public Counter? Level { get; set; }

    [Authored("The part that is filled.")]
    public Look? Filled { get; set; }

    [Authored("Space between the edge and the filled part.")]
    public float Border { get; set; } = 5f;

    [Authored("After the first value, shows a new one only when this id is released, or when it is shown anew.")]
    public string? Hold
    {
        get;
        set
        {
            var id = string.IsNullOrEmpty(value) ? null : value;
            if (field == id)
                return;

            field = id;
            StartOver();
        }
    }

    [Authored("Another model ends the holding. Left out: it lasts, since the reward may still be flying.")]
    public bool ReleaseOnModel { get; set; }

    [Authored("Holds back a higher value.")]
    public bool HoldUp { get; set; } = true;

    [Authored("Holds back a lower value.")]
    public bool HoldDown { get; set; }

    /// <summary>The part that is shown as filled now.</summary>
    public float Shown => _shown;

    public bool IsMoving => _time >= 0f || _isAsked;

    /// <summary>Shows the final value at once.</summary>
    public void Finish()
    {
        Consider();
        if (_time < 0f)
            return;

        if (_wraps > 0)
            Level.OrNull()?.Release();
        _time = -1f;
        _wraps = 0;
        _shown = _goal;
    }

    void IRemembers.Forget()
    {
        if (Hold is null || ReleaseOnModel)
            StartOver();
    }

    void IHear<Released>.Hear(in Released released)
    {
        if (_holding.Open(Hold, released))
            _isAsked = true;
    }

    // The value that a copy starts with is no change to show.
    protected override void OnCreated() => _isAsked = Value != 0f;

    protected override void OnDisabled()
    {
        _holding.Open();
        _isAsked |= !float.IsNaN(_goal);
        Finish();
        if (Hold is not null)
            StartOver();
    }

    // The value is looked at one step later, when the level beside it is known too.
    protected override void OnUpdate(float seconds)
    {
        Consider();
        Fill(Time.RealDelta);
        FadeLost(Time.RealDelta);
    }

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        base.Paint(painter, place, tint);
        var inside = Rect.Grown(-Border);
        if (_lost > _shown)
            PaintPart(painter, inside, place, tint with { Flash = LostColor.WithAlpha(0.85f) }, _lost);
        PaintPart(painter, inside, place, tint, _shown);
    }

    // Never narrower than high: with less, its two ends would lie over each other.
    private void PaintPart(Painter painter, Box inside, in Matrix3x2 place, in Tint tint, float share)
    {
        if (share <= 0f)
            return;

        var width = MathF.Min(inside.Width, MathF.Max(inside.Height, inside.Width * share));
        Filled?.Paint(painter, inside with { Max = new(inside.Left + width, inside.Top) }, place, tint, LookState.Normal);
    }

    private void StartOver()
    {
        (_goal, _time) = (float.NaN, -1f);
        (_wraps, _lost) = (0, 0f);
        _holding.Open();
    }

    private void Consider()
    {
        if (!_isAsked)
            return;

        _isAsked = false;
        var level = Level.OrNull()?.Value ?? 0L;
        var isFirst = float.IsNaN(_goal);
        var wraps = !isFirst && level > _levelSeen ? 1 : 0;
        if (!isFirst && Value == _goal && wraps == 0)
        {
            _holding.Close();
            return;
        }
        if (!_holding.Allows(Hold, wraps > 0 || !(Value <= _goal), HoldUp, HoldDown))
            return;

        _holding.Close();
        (_goal, _levelSeen) = (Value, level);
        Begin(isFirst, wraps);
    }

    private void Begin(bool isFirst, int wraps)
    {
        if (isFirst && FillFirst)
            (_shown, isFirst) = (0f, false);
        _length = wraps > 0 || _goal > _shown ? Seconds : DownSeconds;
        if (isFirst || _length <= 0f || !Object.ActiveInScene)
        {
            // Under steady blows what was lost first is already on its way out.
            if (!isFirst && _goal < _shown)
                (_lost, _lostWait) = _lost > _shown ? (_lost, _lostWait) : (_shown, LostSeconds);
            (_shown, _time) = (_goal, -1f);
            if (wraps > 0)
                Level.OrNull()?.Release();
            return;
        }

        _from = _shown;
        _time = 0f;
        _wraps = wraps;
    }

    private void Fill(float seconds)
    {
        if (_time < 0f)
            return;

        _time += seconds;
        // The whole way takes the whole time, also when it leads over the end of the bar.
        var way = _wraps + _goal - _from;
        var share = MathF.Min(1f, _time / _length);
        var at = _from + way * (1f - (1f - share) * (1f - share));
        if (_wraps > 0 && at >= 1f)
        {
            (_wraps, _from) = (0, _from - 1f);
            at -= 1f;
            Level.OrNull()?.Release();
        }
        _shown = at;
        if (share >= 1f)
            (_shown, _time) = (_goal, -1f);
    }

    private void FadeLost(float seconds)
    {
        if (_lost <= _shown)
            return;

        _lostWait -= seconds;
        if (_lostWait <= 0f)
            _lost -= LostPerSecond * seconds;
    }
}
