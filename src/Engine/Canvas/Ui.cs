namespace Drovane.Engine;

/// <summary>What all canvases share: pointer, focus and layout.</summary>
public static class Ui
{
    /// <summary>Height of every canvas.</summary>
    public const float Height = 1080f;

    /// <summary>The canvas in its own units: 1080 high and at least 1920 wide.</summary>
    public static Vector2 Size { get; private set; } = new(1920f, Height);

    /// <summary>Whether pointer, keys and typing reach the widgets. A plain switch: the last call wins; on again after a change of scenes.</summary>
    public static bool InputOn { get; set; } = true;

    /// <summary>The control last pressed, or reached by arrow keys or stick.</summary>
    public static Widget? Selected { get; set; }

    /// <summary>Lets counters, bars and views that hold their value under this id go on, by one change each. Null releases all.</summary>
    public static void Release(string? id) => Bus.Raise(new Released(id));

    /// <summary>Lays a widget and all below it out at once.</summary>
    public static void LayoutNow(Widget widget) { }

    /// <summary>Hands an event to a widget, as if the pointer had met it.</summary>
    public static void Send(PointerEvent e, Widget widget) { }

    /// <summary>Presses and lets go, as a click does.</summary>
    public static void Press(Widget widget) { }

    internal static void HandleInput() { }

    internal static void Layout() { }

    /// <summary>Draws all canvases, the lowest first.</summary>
    internal static void Draw(Painter painter) { }

    internal static void TreeChanged(SceneObject o) { }
}
