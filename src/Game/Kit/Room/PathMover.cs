namespace Drovane.Kit;

public enum PathCycle
{
    BackAndForth,
    Loop,
    OnlyOnce,
}

/// <summary>Moves its object along points, counted from where it stands at the start.</summary>
[Order(50)]
public class PathMover : Component
{
    private Vector2 _start;
    private int _last;
    private int _next;
    private int _heading;

    [Authored("Places to visit, from where it stands.", Required = true)] public List<Vector2> Points { get; init; } = [];

    [Authored("Units a second.")] public float Speed { get; set; } = 2f;

    [Authored("1 forwards, -1 backwards, 0 stands still.")] public int Direction { get; set; } = 1;

    [Authored("What comes after the last point.")] public PathCycle Cycle { get; init; }

    /// <summary>How often it came to an end of the path.</summary>
    public int LoopsDone { get; private set; }

    /// <summary>How far it moved in its last frame.</summary>
    public Vector2 Moved { get; private set; }

    protected virtual bool MayMove => true;

    protected override void OnCreated() => _start = Object.LocalPosition;

    // It begins at its first point, on the way to the one after.
    protected override void OnStart()
    {
        if (Points.Count == 0)
            return;

        Object.LocalPosition = _start + Points[0];
        _heading = 1;
        (_last, _next) = (0, Math.Min(1, Points.Count - 1));
    }

    protected override void OnUpdate(float seconds)
    {
        Moved = default;
        if (Points.Count < 2 || Direction == 0 || !MayMove)
            return;

        if (Direction != _heading)
            (_last, _next, _heading) = (_next, _last, Direction);
        var from = Position;
        Advance(Speed * seconds);
        Moved = Position - from;
    }

    private void Advance(float way)
    {
        // Each point is passed at most once a frame, so a path without length ends too.
        for (var left = Points.Count; left > 0 && way > 0f && Direction != 0; left--)
        {
            var to = _start + Points[_next] - Object.LocalPosition;
            var distance = to.Length();
            if (distance > way)
            {
                Object.LocalPosition += to * (way / distance);
                return;
            }

            way -= distance;
            Object.LocalPosition = _start + Points[_next];
            ChooseNext();
        }
    }

    private void ChooseNext()
    {
        _last = _next;
        _next += Direction;
        if (_next >= 0 && _next < Points.Count)
            return;

        LoopsDone++;
        switch (Cycle)
        {
            case PathCycle.BackAndForth:
                Direction = _heading = -Direction;
                _next = _last + Direction;
                break;
            case PathCycle.Loop:
                _next = _next < 0 ? Points.Count - 1 : 0;
                break;
            case PathCycle.OnlyOnce:
                // Sent back later, it returns the way it came.
                _next = _last - Direction;
                (_last, _next) = (_next, _last);
                Direction = 0;
                break;
        }
    }
}
