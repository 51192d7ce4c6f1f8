namespace Drovane.Engine;

/// <summary>Something that was made from an element, for the template of that id.</summary>
internal readonly record struct Made(object Thing, MarkupElement Element, string Id);

/// <summary>Collects what is wrong while the content is checked. Otherwise the first error ends the loading.</summary>
internal static class Problems
{
    private static List<string>? _found;
    private static List<Made>? _made;

    /// <summary>Errors and everything that is made go to these lists from now on, or nowhere again.</summary>
    public static void Collect(List<string>? found, List<Made>? made) => (_found, _made) = (found, made);

    /// <summary>For exception filters: true takes the error in and lets the rest of the file be read.</summary>
    public static bool Take(MarkupException error)
    {
        _found?.Add(error.Message);
        return _found is not null;
    }

    /// <summary>Something that play survives.</summary>
    public static void Report(MarkupException error)
    {
        if (!Take(error))
            Log.Warning(error.Message);
    }

    public static void Note(object thing, MarkupElement element, string id) => _made?.Add(new(thing, element, id));
}
