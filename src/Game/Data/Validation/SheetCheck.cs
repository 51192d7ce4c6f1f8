namespace Drovane.Data;

/// <summary>Checks the sheets a document is written in, and says where each fault stands.</summary>
public static class SheetCheck
{
    /// <summary>One line for each fault, such as "Perks row 12, Dependencies: …".</summary>
    public static List<string> Run(Type document, Func<string, string?> readSheet)
    {
        var parser = SheetDocument.Parse(document, readSheet, 'x');
        var faults = new List<string>(parser.ValidationWarnings);
        foreach (var failure in Validator.FindFailures(parser.DataObject!))
        {
            var title = failure.Table.Sheet.SheetName;
            var row = FindRow(parser, parser.CachedValues[title], failure.Row);
            faults.Add($"{title} row {row}, {failure.Property?.Name ?? "several columns"}: {failure.Message}");
        }
        return faults;
    }

    // Rows of other builds stand between those that were read.
    private static int FindRow(SheetParser parser, List<List<string>> sheet, int number)
    {
        for (var i = 2; ; i++)
            if (!parser.IsRowEmpty(sheet[i]) && number-- == 0)
                return i + 1;
    }
}
