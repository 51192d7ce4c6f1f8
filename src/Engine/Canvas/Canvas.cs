namespace Drovane.Engine;

/// <summary>A sheet of widgets over the whole screen. All canvases share one coordinate system: (0, 0) is the lower left corner of the screen.</summary>
public class Canvas : Widget
{
    [Authored("Higher ones are drawn on top.")] public int Order { get; set; }
    [Authored("Stands in the room, at its object, as a bar over a head does.")] public bool InRoom { get; set; }

    /// <summary>Pixels of the screen for one canvas unit.</summary>
    public float Scale => Atlas.PixelsPerUnit;

    /// <summary>Raised when the layout is done and drawing is next.</summary>
    public event Action? BeforeDraw { add { } remove { } }
}
