namespace Drovane.Engine;

/// <summary>Tweens in a row. Set each one up before it is added.</summary>
public sealed class TweenRow : Tween
{
    private readonly List<Item> _items = [];
    private float _lastStart;
    private float _end;
    private float _shown;
    private int _round;

    internal TweenRow() : base(null, 0f) { }

    internal override bool IsRealByPlace => _items.Exists(static i => i.Tween?.IsRealByPlace ?? false);

    private protected override float Seconds => _end;

    // A row that only calls and waits has no object to lose.
    private protected override bool HasLost =>
        _items.Exists(static i => i.Tween is not null) && !_items.Exists(static i => i.Tween is { IsLost: false });

    /// <summary>Starts it when all tweens so far have ended.</summary>
    public TweenRow Add(Tween tween) => Put(tween, _end);

    /// <summary>Starts it together with the tween that was added last.</summary>
    public TweenRow With(Tween tween) => Put(tween, _lastStart);

    /// <summary>Waits that long before whatever is added next.</summary>
    public TweenRow Gap(float seconds)
    {
        _end += seconds;
        _lastStart = _end;
        return this;
    }

    /// <summary>Calls once everything so far is done.</summary>
    public TweenRow Call(Action action)
    {
        _items.Add(new(_end, null, action));
        return this;
    }

    internal override void KillFor(SceneObject o, bool below)
    {
        foreach (var item in _items)
            item.Tween?.KillFor(o, below);
    }

    private protected override void Begin() { }

    private protected override void BeginFrom() => throw new InvalidOperationException("A row has no From: set it on its tweens");

    private protected override void Show(float part) => ShowAt(0, part * _end);

    private protected override void ShowAt(int round, float seconds)
    {
        if (round > _round)
        {
            if (!IsYoyo || (_round & 1) == 0)
                RunOn(_end);
            if (!IsYoyo || (_round & 1) == 1)
                GoBack(0f);
        }
        _round = round;
        if (seconds < _shown)
            GoBack(seconds);
        else
            RunOn(seconds);
    }

    private TweenRow Put(Tween tween, float at)
    {
        tween.IsInRow = true;
        _items.Add(new(at, tween, null));
        _lastStart = at;
        _end = MathF.Max(_end, at + tween.Length);
        return this;
    }

    private void RunOn(float time)
    {
        var from = _shown;
        _shown = time;
        foreach (var item in _items)
        {
            if (item.Start > time)
                continue;

            if (item.Tween is { IsOver: false } tween)
                tween.Seek(time - item.Start);
            else if (item.Start >= from && (item.Start < time || time >= _end))
                item.Call?.Invoke();
        }
    }

    // From the last tween to the first: where two change one value, that of the first counts. Calls are not undone.
    private void GoBack(float time)
    {
        for (var i = _items.Count - 1; i >= 0; i--)
            if (_items[i].Tween is { } tween && _items[i].Start < _shown)
                tween.Seek(MathF.Max(time - _items[i].Start, 0f));
        _shown = time;
    }

    private readonly record struct Item(float Start, Tween? Tween, Action? Call);
}
