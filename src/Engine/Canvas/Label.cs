namespace Drovane.Engine;

/// <summary>A text in one font, with markup for colour, weight and line breaks.</summary>
public class Label : Widget
{
    /// <summary>Gives the text for an id and its arguments. The localisation service fills it.</summary>
    public static Func<string, IReadOnlyList<object?>, string>? Translate { get; set; }

    [Authored("What is shown.")] public string Text { get; set; } = "";
    [Authored("The id of a text in the player's language.")] public string? Key { get; set; }
    [Authored("The arguments of that text.")] public IReadOnlyList<object?>? With { get; set; }
    [Authored("Label, Text or Damage.")] public string Font { get; set; } = "Label";
    [Authored("Height of the letters.")] public float Size { get; set; } = 30f;
    [Authored("Shrinks down to this size to fit. 0: never.")] public float MinSize { get; set; }
    [Authored("Colour of the letters.")] public Color Color { get; set; } = Color.White;
    [Authored("Width of the line around the letters. Left out: as the font has it.")] public float? Outline { get; set; }
    [Authored("Colour of that line.")] public Color OutlineColor { get; set; } = Color.Ink;
    [Authored("In the heavier cut of the font.")] public bool Bold { get; set; }
    [Authored("Where the text stands in its rectangle.")] public Align Align { get; set; }
    [Authored("Breaks lines that are too long.")] public bool Wrap { get; set; }
    [Authored("The most lines shown. 0: all.")] public int Lines { get; set; }
    [Authored("Shows markup as it was typed: for everything that players wrote.")] public bool Plain { get; set; }

    /// <summary>The box around the letters, in the label's own units.</summary>
    public Box TextBox => default;
}
