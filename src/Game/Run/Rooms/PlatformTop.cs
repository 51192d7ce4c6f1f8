namespace Drovane.Run.Rooms;

/// <summary>A stretch to stand on, from its left to its right end.</summary>
internal readonly record struct PlatformTop(Vector2 Left, Vector2 Right)
{
    private const float LeastWidth = 1f;
    private const float Gap = 0.01f;

    public float Width => Right.X - Left.X;

    /// <summary>Room for somebody one unit high who stands on it.</summary>
    public Box Strip => new(Left.X, Left.Y + Gap, Right.X, Left.Y + Gap + 1f);

    /// <summary>The top of a platform. A bent line within a turned object is a slope.</summary>
    public static PlatformTop Of(Collider collider)
    {
        var bounds = collider.Bounds;
        var turn = collider is EdgeCollider ? MathF.Sign(collider.Object.Parent?.Rotation ?? 0f) : 0;
        return new(new(bounds.Left, turn > 0 ? bounds.Bottom : bounds.Top), new(bounds.Right, turn < 0 ? bounds.Bottom : bounds.Top));
    }

    /// <summary>As much of it as lies within the room; null when it is above or below.</summary>
    public PlatformTop? ContainTo(Box room)
    {
        if (Left.Y < room.Bottom || Left.Y > room.Top || Right.Y < room.Bottom || Right.Y > room.Top || Right.X < room.Left
            || Left.X > room.Right)
            return null;

        return new(Left with { X = MathF.Max(Left.X, room.Left) }, Right with { X = MathF.Min(Right.X, room.Right) });
    }

    /// <summary>Adds what is left of it beside something that stands on it, as far as that is wide enough.</summary>
    public void CutOut(Box obstacle, List<PlatformTop> rest)
    {
        if (obstacle.Left - Gap - Left.X >= LeastWidth)
            rest.Add(this with { Right = Right with { X = obstacle.Left - Gap } });
        if (Right.X - obstacle.Right - Gap >= LeastWidth)
            rest.Add(this with { Left = Left with { X = obstacle.Right + Gap } });
    }

    public bool IsWideEnough => Width >= LeastWidth;
}
