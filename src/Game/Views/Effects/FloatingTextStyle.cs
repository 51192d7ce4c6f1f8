namespace Drovane.Views.Effects;

/// <summary>How one kind of text looks that floats over the room.</summary>
public sealed class FloatingTextStyle : Definition
{
    [Authored("The message is the id of a text.")] public bool IsLocalized { get; init; }
    [Authored("Colour of the letters.")] public Color Color { get; init; } = Color.White;
    [Authored("Colour of the line around them.")] public Color OutlineColor { get; init; } = Color.Ink;
    [Authored("How long it is seen.")] public float Seconds { get; init; } = 0.8f;
    [Authored("Where it begins, counted from the place it belongs to, in world units.")] public Vector2 Offset { get; init; }
    [Authored("How far from there it may begin by chance.")] public float RandomRadius { get; init; }
    [Authored("Height of the letters.")] public float FontSize { get; init; } = 34f;
}
