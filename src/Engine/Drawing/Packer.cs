namespace Drovane.Engine;

/// <summary>Lays rectangles side by side on a page, each as low as it fits.</summary>
internal sealed class Packer
{
    // The upper edge of what is laid so far: steps from left to right that cover the whole width.
    private readonly List<(int X, int Y, int Width)> _edge = [];
    private int _width;
    private int _height;

    public Packer(int width, int height) => Reset(width, height);

    /// <summary>Empties the page.</summary>
    public void Reset(int width, int height)
    {
        (_width, _height) = (width, height);
        _edge.Clear();
        _edge.Add((0, 0, width));
    }

    public bool TryPlace(int w, int h, out int x, out int y)
    {
        var (best, bestTop, bestWidth) = (-1, int.MaxValue, int.MaxValue);
        for (var i = 0; i < _edge.Count; i++)
        {
            var level = LevelAt(i, w);
            if (level < 0 || level + h > _height || level + h > bestTop || (level + h == bestTop && _edge[i].Width >= bestWidth))
                continue;

            best = i;
            bestTop = level + h;
            bestWidth = _edge[i].Width;
        }
        (x, y) = best < 0 ? (0, 0) : (_edge[best].X, bestTop - h);
        if (best >= 0)
            Raise(best, new(x, bestTop, w));
        return best >= 0;
    }

    /// <summary>How high something of that width would lie on the edge from a step on; −1 if it sticks out.</summary>
    private int LevelAt(int step, int w)
    {
        if (_edge[step].X + w > _width)
            return -1;

        var level = 0;
        for (var left = w; left > 0; step++)
        {
            level = Math.Max(level, _edge[step].Y);
            left -= _edge[step].Width;
        }
        return level;
    }

    private void Raise(int index, (int X, int Y, int Width) step)
    {
        _edge.Insert(index, step);
        var end = step.X + step.Width;
        while (index + 1 < _edge.Count && _edge[index + 1].X < end)
        {
            var (x, y, w) = _edge[index + 1];
            _edge.RemoveAt(index + 1);
            if (x + w <= end)
                continue;

            _edge.Insert(index + 1, (end, y, x + w - end));
            break;
        }
        if (index > 0 && _edge[index - 1].Y == step.Y)
            Merge(index - 1);
        else if (index + 1 < _edge.Count && _edge[index + 1].Y == step.Y)
            Merge(index);
    }

    private void Merge(int index)
    {
        _edge[index] = _edge[index] with { Width = _edge[index].Width + _edge[index + 1].Width };
        _edge.RemoveAt(index + 1);
    }
}
