namespace Drovane.Engine;

/// <summary>A place within a rectangle: for text, for the children of a group, for the corner where a grid begins.</summary>
public enum Align
{
    Middle,
    Left,
    Right,
    Top,
    Bottom,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
}

internal static class AlignExtensions
{
    /// <summary>The share of free room that lies to the left of it and below it.</summary>
    public static Vector2 Share(this Align align) => align switch
    {
        Align.Left => new(0f, 0.5f),
        Align.Right => new(1f, 0.5f),
        Align.Top => new(0.5f, 1f),
        Align.Bottom => new(0.5f, 0f),
        Align.TopLeft => new(0f, 1f),
        Align.TopRight => new(1f, 1f),
        Align.BottomLeft => new(0f, 0f),
        Align.BottomRight => new(1f, 0f),
        _ => new(0.5f, 0.5f),
    };
}
