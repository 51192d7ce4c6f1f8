namespace Drovane.Engine;

/// <summary>Something seen in the room. On screen it is ordered by Sort, Order, Depth and its place in the tree.</summary>
[Node]
public abstract class Drawable : Component
{
    [Authored("Multiplies the colours; its alpha fades the drawing.")] public Color Color { get; set; } = Color.White;
    [Authored("Whether it is drawn at all.")] public bool Visible { get; set; } = true;
    [Authored("Mirrored left to right.")] public bool FlipX { get; set; }
    [Authored("The group it is drawn with, from content/sorting.xml.")] public string Sort { get; set; } = "";
    [Authored("Higher is further in front, within its group.")] public int Order { get; set; }
    [Authored("How it mixes with what lies behind.")] public Blend Blend { get; set; }
    [Authored("Towards this colour by its alpha; alpha 1 gives a silhouette.")] public Color Flash { get; set; }
    [Authored("Without colour.")] public bool Grey { get; set; }
}
