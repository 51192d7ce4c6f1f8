namespace Drovane.Engine;

/// <summary>A named way to colour a drawing. What it leaves out stays as the drawing has it.</summary>
public sealed class Paint : Definition
{
    [Authored("Multiplies the colours.")] public Color? Color { get; init; }
    [Authored("Towards this colour by its alpha.")] public Color? Flash { get; init; }
    [Authored("How it mixes with what lies behind.")] public Blend? Blend { get; init; }
    [Authored("Colour of the line around the drawing.")] public Color? Outline { get; init; }
    [Authored("Other swatches, by the name of their set.")] public string? Palette { get; init; }
    [Authored("Without colour.")] public bool? Grey { get; init; }
}
