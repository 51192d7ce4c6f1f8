namespace Drovane.Engine;

/// <summary>A panel that can be pressed.</summary>
public class Button : Panel
{
    [Authored("Whether it can be pressed.")] public bool Can { get; set; } = true;
    [Authored("What a press does.")] public Action? Click { get; set; }

    public event Action? Clicked { add { } remove { } }

    /// <summary>Removes everyone who listens to <see cref="Clicked"/>.</summary>
    public void ClearClicked() { }
}
