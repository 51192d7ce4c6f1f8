namespace Drovane.Engine;

/// <summary>An upright rectangle by its lower left and upper right corner.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Max)
{
    /// <summary>The box around nothing: growing it by a point gives that point.</summary>
    public static readonly Box Empty = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public Box(float left, float bottom, float right, float top) : this(new(left, bottom), new(right, top)) { }

    public static Box Around(Vector2 centre, Vector2 size) => new(centre - size / 2f, centre + size / 2f);

    public float Left => Min.X;
    public float Bottom => Min.Y;
    public float Right => Max.X;
    public float Top => Max.Y;
    public float Width => Max.X - Min.X;
    public float Height => Max.Y - Min.Y;
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) / 2f;
    public bool IsEmpty => Max.X < Min.X || Max.Y < Min.Y;

    public bool Holds(Vector2 p) => p.X >= Min.X && p.X <= Max.X && p.Y >= Min.Y && p.Y <= Max.Y;

    public bool Meets(in Box other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y;

    public Vector2 Nearest(Vector2 p) => Vector2.Clamp(p, Min, Max);

    public Box With(Vector2 p) => new(Vector2.Min(Min, p), Vector2.Max(Max, p));

    public Box With(in Box other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public Box Grown(float by) => new(Min - new Vector2(by), Max + new Vector2(by));

    public Box Moved(Vector2 by) => new(Min + by, Max + by);
}
