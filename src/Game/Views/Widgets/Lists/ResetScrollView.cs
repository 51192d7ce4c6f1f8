namespace Drovane.Views;

/// <summary>On what scrolls: goes back to its beginning whenever it is shown, not only when its view opens.</summary>
public sealed class ResetScrollView : Component
{
    /// <summary>Rewinds everything that scrolls in a view, unless it keeps its place.</summary>
    public static void ResetAllBelow(SceneObject view)
    {
        var scrolls = new List<Scroll>();
        view.GetAllBelow(scrolls, inactive: true);
        foreach (var scroll in scrolls)
            if (!scroll.KeepsPlace)
                scroll.Rewind();
    }

    protected override void OnEnabled() => Require<Scroll>().Rewind();
}
