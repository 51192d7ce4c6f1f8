namespace Drovane.Foundation;

/// <summary>A way through points, and places on it that move along.</summary>
public sealed class Polyline
{
    private readonly List<Vector2> _points = [];
    private readonly List<float> _lengths = [];

    public int PointCount => _points.Count;

    public Vector2 GetPoint(int index) => _points[index];

    /// <summary>The distance from a point to the next.</summary>
    public float GetLength(int index) => _lengths[index];

    /// <summary>Returns the index of the new point.</summary>
    public int AddPoint(Vector2 point)
    {
        if (_points.Count > 0)
            _lengths.Add(Vector2.Distance(_points[^1], point));
        _points.Add(point);
        return _points.Count - 1;
    }

    public void SetPoint(int index, Vector2 point)
    {
        _points[index] = point;
        if (index > 0)
            _lengths[index - 1] = Vector2.Distance(_points[index - 1], point);
        if (index < _lengths.Count)
            _lengths[index] = Vector2.Distance(point, _points[index + 1]);
    }

    public static Iterator Start(int index) => new(index, 0f);

    public Vector2 GetPosition(Iterator iterator)
    {
        var from = _points[iterator.P0];
        if (iterator.P1 >= PointCount || _lengths[iterator.P0] == 0f)
            return from;

        return Vector2.Lerp(from, _points[iterator.P1], iterator.Position / _lengths[iterator.P0]);
    }

    /// <summary>Moves on by a distance, at most to the last point. A negative distance goes back.</summary>
    public Iterator Advance(Iterator iterator, float distance)
    {
        if (distance < 0f)
            return Retreat(iterator, distance);
        if (iterator.P0 >= _lengths.Count)
            return iterator;

        var (index, position) = (iterator.P0, iterator.Position + distance);
        while (index < _lengths.Count && position > _lengths[index])
            position -= _lengths[index++];
        return new Iterator(index, index < _lengths.Count ? position : 0f);
    }

    /// <summary>Moves back by a distance given as a negative number, at most to the first point.</summary>
    public Iterator Retreat(Iterator iterator, float distance)
    {
        var (index, position) = (iterator.P0, iterator.Position + distance);
        while (index > 0 && position < 0f)
            position += _lengths[--index];
        return new Iterator(index, iterator.P0 > 0 ? MathF.Max(0f, position) : position);
    }

    public bool CanRetreat(Iterator iterator, float distance) =>
        Retreat(iterator, distance) is var moved && (moved.Position > 0f || moved.P0 > 0);

    public bool CanAdvance(Iterator iterator, float distance) =>
        distance < 0f ? CanRetreat(iterator, distance) : Advance(iterator, distance).P0 < _lengths.Count;

    /// <summary>A place: the point it comes from and the distance travelled since.</summary>
    public readonly record struct Iterator(int P0, float Position)
    {
        public int P1 => P0 + 1;
    }
}
