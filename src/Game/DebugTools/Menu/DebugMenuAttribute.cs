namespace Drovane.DebugTools;

/// <summary>
/// Puts a public static member into the debug menu. A method runs, after a page for the parameters that <see cref="Arguments"/>
/// leaves open; one that gives a text shows it; one that gives <see cref="DebugChoice"/>s is a folder. A property is switched.
/// </summary>
/// <param name="path">Folders and name, joined by "/".</param>
/// <param name="arguments">A method's first arguments, or the values that a property steps through.</param>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property, AllowMultiple = true)]
public sealed class DebugMenuAttribute(string path, params object[] arguments) : Attribute
{
    public string Path => path;

    public object[] Arguments => arguments;

    public bool AutoClose { get; init; }

    /// <summary>Afterwards the menu shows the folder above the item's own.</summary>
    public bool AutoHierarchyGoUp { get; init; }

    /// <summary>Lower ones come first, and so do the folders that hold them.</summary>
    public int Order { get; init; }
}

/// <summary>An item that is made when its folder opens. Its path may lead through further folders.</summary>
public sealed record DebugChoice(string Path, Action Run)
{
    public void Choose() => Run();

    public static IEnumerable<DebugChoice> Each<T>(IEnumerable<T> values, Action<T> run) =>
        values.Select(value => new DebugChoice($"{value}", () => run(value)));
}
