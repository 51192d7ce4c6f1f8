namespace Drovane.Engine;

/// <summary>What all canvases share: pointer, focus and layout.</summary>
public static class Ui
{
    internal static void HandleInput() { }

    internal static void Layout() { }

    internal static void TreeChanged(SceneObject o) { }
}
