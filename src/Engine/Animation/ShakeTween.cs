namespace Drovane.Engine;

/// <summary>A tremble that dies away.</summary>
internal sealed class ShakeTween : AddingTween
{
    private readonly float _strength;
    private readonly float _randomness;
    private readonly int _swings;
    private readonly float _angle = Rng.Range(0f, 360f);
    private readonly uint _seed = (uint)Rng.Range(0, int.MaxValue);

    public ShakeTween(SceneObject target, float seconds, float strength, int vibrato, float randomness) : base(target, seconds)
    {
        _strength = strength;
        _randomness = randomness;
        _swings = Math.Max(2, (int)(vibrato * seconds));
        Ease(Engine.Ease.Linear);
    }

    private protected override void Begin() { }

    // A tremble ends where it began, so both ways are the same.
    private protected override void BeginFrom() { }

    private protected override void Show(float part)
    {
        var place = part * _swings;
        var swing = (int)place;
        Add(Vector2.Lerp(Turning(swing), Turning(swing + 1), Engine.Ease.InOutQuad.At(place - swing)));
    }

    /// <summary>Where a swing turns: on the other side of the one before, and nearer.</summary>
    private Vector2 Turning(int swing)
    {
        if (swing == 0 || swing >= _swings)
            return Vector2.Zero;

        var noise = (_seed ^ (uint)swing) * 2654435761u >> 8;
        var angle = _angle + swing * 180f + (noise / (float)(1 << 24) - 0.5f) * _randomness;
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180f));
        return new Vector2(cos, sin) * _strength * (1f - (float)swing / _swings);
    }
}
