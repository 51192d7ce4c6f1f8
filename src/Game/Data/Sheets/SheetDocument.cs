namespace Drovane.Data;

/// <summary>A whole document read from its sheets, each the text of a CSV file.</summary>
public static class SheetDocument
{
    /// <summary>
    /// Every sheet must be there, also those without rows. The sheets stay in the returned parser's cache.
    /// </summary>
    /// <param name="readSheet">The text of a sheet by its name; null when it is missing.</param>
    /// <param name="designator">Which build this is for: l for players, d for developers, x for the rows that all have.</param>
    public static SheetParser Parse(Type type, Func<string, string?> readSheet, char designator)
    {
        var parser = new SheetParser();
        parser.Configure(type, designator);
        foreach (var table in parser.SupportedSheets)
        {
            var title = table.Sheet.SheetName;
            var text = readSheet(title) ?? throw new FileNotFoundException($"There is no sheet {title}");
            parser.ParseSheet(title, parser.CachedValues[title] = Csv.Read(text));
        }
        return parser;
    }

    public static T Read<T>(Func<string, string?> readSheet) => (T)Parse(typeof(T), readSheet, 'l').DataObject!;
}
