namespace Drovane.Engine;

/// <summary>Shapes and words over everything, for one frame each. They show while the overlay is on (F3).</summary>
public static class Debug
{
    internal static readonly List<(Box Box, Color Color)> Boxes = [];
    internal static readonly List<(Vector2 At, string Text)> Texts = [];

    /// <summary>Only makers of the game can switch the overlay on.</summary>
    public static bool IsAllowed { get; set; }

    public static bool IsOn => Overlay.IsShown;

    /// <summary>The outline of a box in the room.</summary>
    public static void Box(in Box box, Color color)
    {
        if (IsOn)
            Boxes.Add((box, color));
    }

    /// <summary>Words at a place in the room.</summary>
    public static void Text(Vector2 at, string text)
    {
        if (IsOn)
            Texts.Add((at, text));
    }
}
