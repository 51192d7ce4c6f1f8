namespace Drovane.Engine;

/// <summary>A text that the player types.</summary>
public class TextInput : Panel
{
    [Authored("What was typed.")] public string Text { get; set; } = "";
    [Authored("The most letters. 0: any number.")] public int Limit { get; set; }
    [Authored("Lines it may have.")] public int Lines { get; set; } = 1;

    public event Action<string>? Changed { add { } remove { } }
}
