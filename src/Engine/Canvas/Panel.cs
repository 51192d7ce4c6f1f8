namespace Drovane.Engine;

/// <summary>A rectangle with a look: nine pieces that stretch with it.</summary>
public class Panel : Widget
{
    [Authored("Its look, in the form that fits its state.")] public Look? Look { get; set; }
    [Authored("Tints the look.")] public Color Color { get; set; } = Color.White;
}
