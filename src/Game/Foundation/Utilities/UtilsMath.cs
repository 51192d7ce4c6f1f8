namespace Drovane.Foundation;

public static class UtilsMath
{
    /// <summary>Carries a value from one range over to another; outside the first, the ends of the second.</summary>
    public static int Interpolate(int value, int from1, int from2, int out1, int out2) =>
        value <= from1 || out1 == out2 ? out1
        : value >= from2 ? out2
        : (int)((float)(value - from1) / (from2 - from1) * (out2 - out1) + out1);

    /// <summary>Its direction, or nothing when it has next to no length.</summary>
    public static Vector2 Unit(Vector2 v) => v.Length() is > 1e-5f and var length ? v / length : default;

    /// <summary>Counter-clockwise.</summary>
    public static Vector2 Rotate(Vector2 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180f));
        return new(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    /// <summary>Above 0 when the second lies counter-clockwise of the first.</summary>
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Of a direction, counter-clockwise from the right.</summary>
    public static float DegreesOf(Vector2 direction) => float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
}
