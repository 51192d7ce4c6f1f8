namespace Drovane.Run.Pawns;

/// <summary>The way that a head has come. A place on it is told by its distance from the beginning.</summary>
internal sealed class BodyTrail
{
    private const float StraightOn = 0.99f;

    private readonly List<Vector2> _points = new(256);
    private readonly List<float> _distances = new(256);

    public float Length => _distances.Count > 0 ? _distances[^1] : 0f;

    public void Add(Vector2 point)
    {
        _distances.Add(_points.Count > 0 ? Length + Vector2.Distance(_points[^1], point) : 0f);
        _points.Add(point);
    }

    /// <summary>Going straight on only moves the last point.</summary>
    public void Extend(Vector2 point)
    {
        if (_points is [.., var before, var last] && Vector2.Dot(UtilsMath.Unit(last - before), UtilsMath.Unit(point - last)) > StraightOn)
        {
            _points.RemoveAt(_points.Count - 1);
            _distances.RemoveAt(_distances.Count - 1);
        }
        Add(point);
    }

    /// <summary>Drops the points before that distance: no part of the body will pass them again.</summary>
    public void Forget(float distance)
    {
        while (_points.Count > 2 && _distances[1] < distance)
        {
            _points.RemoveAt(0);
            _distances.RemoveAt(0);
        }
    }

    public Vector2 At(float distance)
    {
        var found = _distances.BinarySearch(distance);
        if (found >= 0)
            return _points[found];

        var next = ~found;
        if (next == 0 || next == _points.Count)
            return next == 0 ? _points[0] : _points[^1];

        return Vector2.Lerp(_points[next - 1], _points[next],
            (distance - _distances[next - 1]) / (_distances[next] - _distances[next - 1]));
    }
}
