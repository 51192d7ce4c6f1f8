namespace Drovane.Engine;

/// <summary>A window onto content that is longer than itself.</summary>
public class Scroll : Widget
{
    [Authored("What is moved. Left out: the first child.")] public Widget? Content { get; set; }
    [Authored("Moves sideways.")] public bool Across { get; set; }
    [Authored("Whether the player can move it.")] public bool CanDrag { get; set; } = true;

    /// <summary>The shown place: 1 at the top or left, 0 at the other end.</summary>
    public float Offset { get; set; } = 1f;

    public event Action? Moved { add { } remove { } }

    /// <summary>Ends all movement.</summary>
    public void Stop() { }

    /// <summary>Moves until that widget of the content stands at a share of the window: 0 its beginning, 0.5 the middle.</summary>
    public void Show(Widget child, float at = 0.5f, float seconds = 0f) { }
}
