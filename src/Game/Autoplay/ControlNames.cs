namespace Drovane.Autoplay;

/// <summary>How tests and the wanderer speak of a control: by its place in its view, and by what is written on it.</summary>
public static class ControlNames
{
    /// <summary>Such as "PauseView/Window/Buttons/MainButton". The cells of a list share one.</summary>
    public static string PathOf(Widget control)
    {
        var path = NameOf(control.Object);
        for (var o = control.Object.Parent; o?.Get<Widget>() is not null; o = o.Parent)
            path = $"{NameOf(o)}/{path}";
        return path;
    }

    public static IEnumerable<string> TextsOn(Widget control) => TextsBelow(control.Object).Where(text => text.Length > 0);

    public static string Describe(Widget control) =>
        TextsOn(control).FirstOrDefault() is { } text ? $"{PathOf(control)} \"{text}\"" : PathOf(control);

    /// <summary>Whether that is its name, the end of its path, or a text on it.</summary>
    public static bool IsCalled(Widget control, string nameOrText) =>
        $"/{PathOf(control)}".EndsWith($"/{nameOrText}", StringComparison.Ordinal)
        || TextsOn(control).Contains(nameOrText, StringComparer.OrdinalIgnoreCase);

    /// <summary>It looks like a way to be done with its screen. Only a guess, for the order in which things are tried.</summary>
    internal static bool IsExit(Widget control) => control == Whereabouts.TopView?.MainButton
        || control.Object.Name.Contains("Close", StringComparison.Ordinal) || control.Object.Name is "Back" or "BackButton";

    internal static bool LeavesRun(Widget control) => control.Object.Name == "Leave";

    // Views that share a layout share the name of its root.
    private static string NameOf(SceneObject o) =>
        o.Parent?.Get<Widget>() is null && o.Get<IViewBase>() is { } view ? view.ViewName : o.Name;

    private static IEnumerable<string> TextsBelow(SceneObject o) =>
        !o.Active ? [] : o.Get<Label>() is { } label ? [label.Shown] : o.Children.SelectMany(TextsBelow);
}
