namespace Drovane.Engine;

// How time passes in it.
public abstract partial class Tween
{
    // Endless ones run for hours: single precision would begin to stutter.
    private double _time;
    private bool _hasBegun;

    internal virtual void KillFor(SceneObject o, bool below)
    {
        if (Target == o || (below && Target is not null && Target.IsBelow(o)))
            Kill();
    }

    internal void Step()
    {
        _real ??= IsRealByPlace;
        Seek(_time + (_real.Value ? Time.RealDelta : Time.Delta));
    }

    /// <summary>Shows the state at that time, whichever way it lies.</summary>
    internal void Seek(double time)
    {
        if (_isKilled)
            return;

        if (HasLost)
        {
            Kill();
            return;
        }

        var length = Length;
        _time = Math.Min(time, length);
        _hasEnded &= _time >= length;
        if (_time < _delay && !_hasBegun)
            return;

        if (!_hasBegun)
        {
            _hasBegun = true;
            Target?.Widget?.Settle();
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
        var before = round == 0 ? 0d : (double)round * Seconds;
        var seconds = Math.Clamp((float)(_time - _delay - before), 0f, Seconds);
        ShowAt(round, _yoyo && (round & 1) == 1 ? Seconds - seconds : seconds);
    }

    private int RoundAt(double time)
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
