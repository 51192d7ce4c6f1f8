namespace Drovane.Engine;

/// <summary>Moves an object through points in a smooth line.</summary>
internal sealed class PathTween : Tween
{
    private readonly Vector2[] _points;

    /// <summary>How much of the way is done at each point.</summary>
    private readonly float[] _parts;

    public PathTween(SceneObject target, IReadOnlyList<Vector2> points, float seconds) : base(target, seconds)
    {
        _points = [default, .. points];
        _parts = new float[_points.Length];
    }

    private protected override void Begin()
    {
        _points[0] = Target!.Position;
        Measure();
    }

    // Backwards: from the last point through the others to the present place.
    private protected override void BeginFrom()
    {
        Array.Reverse(_points);
        _points[^1] = Target!.Position;
        Measure();
    }

    private protected override void Show(float part)
    {
        var i = 1;
        while (i < _points.Length - 1 && part > _parts[i])
            i++;
        if (i >= _points.Length)
            return;

        var length = _parts[i] - _parts[i - 1];
        Target!.Position = Between(i, length > 0f ? (part - _parts[i - 1]) / length : 1f);
    }

    private void Measure()
    {
        for (var i = 1; i < _points.Length; i++)
            _parts[i] = _parts[i - 1] + Vector2.Distance(_points[i - 1], _points[i]);
        var whole = _parts[^1];
        for (var i = 1; whole > 0f && i < _parts.Length; i++)
            _parts[i] /= whole;
    }

    /// <summary>The curve through four neighbours, between the middle two.</summary>
    private Vector2 Between(int i, float t)
    {
        var (b, c) = (_points[i - 1], _points[i]);
        var a = _points[Math.Max(i - 2, 0)];
        var d = _points[Math.Min(i + 1, _points.Length - 1)];
        var (leave, arrive) = ((c - a) / 2f, (d - b) / 2f);
        var t2 = t * t;
        var t3 = t2 * t;
        return b * (2f * t3 - 3f * t2 + 1f) + leave * (t3 - 2f * t2 + t) + c * (3f * t2 - 2f * t3) + arrive * (t3 - t2);
    }
}
