namespace Drovane.Engine;

/// <summary>How a panel or control is drawn in each of its states.</summary>
public sealed class Look : Definition
{
    [Authored("The drawing. Its data-slice says which edges keep their size.")] public string Sprite { get; init; } = "";
    [Authored("The named swatches it is drawn with.")] public string? Palette { get; init; }
}
