namespace Drovane.Engine;

/// <summary>A sprite, scaled into its rectangle without distortion.</summary>
public class Image : Widget
{
    [Authored("Left empty, nothing is drawn.")] public Sprite? Sprite { get; set; }
    [Authored("Tints it.")] public Color Color { get; set; } = Color.White;
    [Authored("The part that is shown, 0 to 1.")] public float Fill { get; set; } = 1f;
    [Authored("The side from which it fills.")] public Align FillFrom { get; set; } = Align.Left;
    [Authored("As large as the sprite itself.")] public bool NativeSize { get; set; }
    [Authored("A web address to load the picture from.")] public string? Url { get; set; }
}
