namespace Drovane.Engine;

/// <summary>A sheet of widgets over the whole screen. All canvases share one coordinate system: (0, 0) is the lower left corner of the screen.</summary>
public class Canvas : Widget
{
    /// <summary>One world unit is as large as this many canvas units.</summary>
    internal const float UnitsPerCell = 60f;

    [Authored("Higher ones are drawn on top.")]
    public int Order { get; set; }

    [Authored("Stands in the room, at its object, as a bar over a head does.")]
    public bool InRoom { get; set; }

    [Authored("Whether arrow keys and gamepad reach its controls.")]
    public bool TakesKeys { get; set; } = true;

    /// <summary>Pixels of the screen for one canvas unit.</summary>
    public float Scale => Screen.PixelsPerUnit;

    /// <summary>Raised when the layout is done and drawing is next.</summary>
    public event Action? BeforeDraw;

    internal bool NeedsLayout { get; set; } = true;

    /// <summary>Drawn and laid out by itself: not a view within another one.</summary>
    internal bool IsRoot => Object.Parent?.Widget is null || Canvas == this;

    internal void LayoutAll()
    {
        NeedsLayout = false;
        if (InRoom)
            Stretch(OwnSize(float.PositiveInfinity));
        else
            Arrange(Screen.CanvasSize, Vector2.Zero);
    }

    internal void RaiseBeforeDraw() => BeforeDraw?.Invoke();
}
