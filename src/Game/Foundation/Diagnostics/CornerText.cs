namespace Drovane.Foundation;

/// <summary>A short text above everything else, for whoever tests the game. It survives scenes, but not a reload.</summary>
internal static class CornerText
{
    private const int AboveEverything = 1000;
    private static readonly Color Back = new(0.1f, 0.1f, 0.1f);

    /// <summary>Makes the object and its text; where the text stands is up to <paramref name="place"/>.</summary>
    public static (SceneObject Root, Label Text) Create(string name, float width, Action<Panel> place)
    {
        var root = new SceneObject(name);
        root.Add(new DontDestroyOnLoad { DestroyOnReload = true });
        root.Add(new Canvas { Order = AboveEverything, TakesKeys = false });
        return (root, Add(root, width, place));
    }

    /// <summary>Adds another text to the same canvas.</summary>
    public static Label Add(SceneObject root, float width, Action<Panel> place)
    {
        var panel = new Panel { Look = new Look(), Color = Back, Width = width, Height = 32f, Touchable = false };
        place(panel);
        new SceneObject("Back", root).Add(panel);
        return new SceneObject("Text", panel.Object).Add(new Label { Size = 24f, Inset = 0f, Align = Align.Middle });
    }
}
