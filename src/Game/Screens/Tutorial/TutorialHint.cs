namespace Drovane.Screens.Tutorial;

/// <summary>What the layer shows for one step.</summary>
/// <param name="Target">Is framed and stays bright.</param>
/// <param name="TextId">Empty for no text.</param>
/// <param name="Alignment">"Center", "TopScreen", or anything else for beside the target.</param>
public sealed record TutorialHint(Widget? Target, string TextId, string Alignment)
{
    /// <summary>The arrow points at the target, and presses reach it.</summary>
    public bool IsPressable { get; init; }

    /// <summary>Presses reach the target, though nothing asks for them.</summary>
    public bool LetsPress { get; init; }

    public Edge? ForcedEdge { get; init; }

    /// <summary>Called by a press anywhere.</summary>
    public Action? OnTap { get; init; }
}

/// <summary>The side of a target on which arrow and text stand.</summary>
public enum Edge
{
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
}

public static class Edges
{
    public static Edge? Parse(string text) => Enum.TryParse<Edge>(text, out var edge) && Enum.IsDefined(edge) ? edge : null;

    /// <summary>The one that faces the open screen.</summary>
    public static Edge For(Vector2 place, Vector2 screen) =>
        place.Y < screen.Y * 0.2f ? Edge.Top : place.Y > screen.Y / 2f ? Edge.Bottom : place.X <= screen.X / 2f ? Edge.Right : Edge.Left;

    public static Vector2 Outwards(this Edge edge) => edge switch
    {
        Edge.Left => -Vector2.UnitX,
        Edge.Right => Vector2.UnitX,
        Edge.Top => Vector2.UnitY,
        _ => -Vector2.UnitY,
    };

    /// <summary>For an arrow that is drawn pointing down.</summary>
    public static float ArrowTurn(this Edge edge) => edge switch
    {
        Edge.Left => 90f,
        Edge.Right => 270f,
        Edge.Top => 0f,
        _ => 180f,
    };
}
