namespace Drovane.Engine;

/// <summary>A button that is on or off.</summary>
public class Toggle : Button
{
    [Authored("On or off.")] public bool On { get; set; }
    [Authored("Of the toggles with the same group at most one is on.")] public Widget? Group { get; set; }

    public event Action<bool>? Changed { add { } remove { } }

    /// <summary>Sets the state without telling anyone.</summary>
    public void SetQuietly(bool on) => On = on;
}
