using System.Collections;
using System.Globalization;

namespace Drovane.Data;

/// <summary>
/// Turns sheets into the tables of a document. The first row of a sheet is for its readers, the second names the
/// property that each column fills. A row counts when its first cell is x, or the letter of the build it is for.
/// An empty cell leaves its property as it is.
/// </summary>
public sealed class SheetParser
{
    private char _designator;

    public object? DataObject { get; private set; }

    public List<string> ValidationWarnings { get; private set; } = [];

    /// <summary>Sheets by title, for callers that look into them again after parsing.</summary>
    public Dictionary<string, List<List<string>>> CachedValues { get; } = [];

    public IReadOnlyList<SheetTable> SupportedSheets { get; private set; } = [];

    /// <summary>Starts an empty document. Rows marked l or d count only for the build with that letter.</summary>
    public void Configure(Type type, char designator)
    {
        _designator = char.ToLowerInvariant(designator);
        ValidationWarnings = [];
        DataObject = Activator.CreateInstance(type);
        SupportedSheets = SheetTable.AllOf(type);
    }

    public bool IsSupportedSheet(string title) => Find(title) is not null;

    public void ParseSheet(string title, List<List<string>> values)
    {
        if (Find(title) is not { } table)
            return;

        var content = Activator.CreateInstance(table.Property.PropertyType)!;
        table.Property.SetValue(DataObject, content);
        if (table.Sheet.IsSingleInstance)
            ParseObject(title, values, content);
        else
            ParseTable(title, values, (IList)content);
    }

    /// <summary>Whether a row of a table is left out of this build.</summary>
    public bool IsRowEmpty(List<string> row)
    {
        if (row.Count == 0 || row[0] == "")
            return true;

        return row[0] switch
        {
            "x" or "X" => false,
            "l" or "L" or "d" or "D" => char.ToLowerInvariant(row[0][0]) != _designator,
            _ => throw new FormatException($"Unrecognized designator {row[0]}"),
        };
    }

    public static object? GetValuefromString(Type type, string? input)
    {
        if (string.IsNullOrEmpty(input))
            return type.IsValueType ? Activator.CreateInstance(type) : null;

        var text = input.Trim();
        return type.IsEnum ? Enum.Parse(type, text, ignoreCase: true) : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    private SheetTable? Find(string title) => SupportedSheets.FirstOrDefault(table => table.Sheet.SheetName == title);

    private void ParseObject(string title, List<List<string>> values, object content)
    {
        for (var i = 1; i < values.Count; i++)
        {
            var row = values[i];
            if (row.Count < 2)
                ValidationWarnings.Add($"{title}: Value missing on row {i + 1}");
            else if (CreateColumn(title, content.GetType(), row[0], 0) is { } column && row[1] != "")
                ParseCell(title, 1, i, column, content, row[1]);
        }
    }

    private void ParseTable(string title, List<List<string>> values, IList rows)
    {
        if (values.Count < 2)
            throw new FormatException($"Too few lines in sheet {title}");

        var headers = values[1];
        var rowType = rows.GetType().GetGenericArguments()[0];
        var columns = headers.Select((header, i) => CreateColumn(title, rowType, header,
            headers.Take(i).Count(other => other == header))).ToList();
        for (var i = 2; i < values.Count; i++)
        {
            if (IsRowLeftOut(title, values[i], i))
                continue;

            var row = Activator.CreateInstance(rowType)!;
            rows.Add(row);
            for (var j = 0; j < Math.Min(columns.Count, values[i].Count); j++)
                if (columns[j] is { } column && values[i][j] != "")
                    ParseCell(title, j, i, column, row, values[i][j]);
        }
    }

    private HeaderPropertyInfo? CreateColumn(string title, Type target, string header, int place)
    {
        if (header == "")
            return null;

        var column = HeaderPropertyInfo.Create(target, header, place);
        if (column is null)
            ValidationWarnings.Add($"{title}: Header '{header}' does not map into any property");
        return column;
    }

    private bool IsRowLeftOut(string title, List<string> row, int rowIndex)
    {
        try
        {
            return IsRowEmpty(row);
        }
        catch (FormatException error)
        {
            throw Unreadable(title, 0, rowIndex, error);
        }
    }

    private static void ParseCell(string title, int column, int row, HeaderPropertyInfo property, object target, string cell)
    {
        try
        {
            property.SetValue(target, cell);
        }
        catch (Exception error)
        {
            throw Unreadable(title, column, row, error);
        }
    }

    private static FormatException Unreadable(string title, int column, int row, Exception error) =>
        new($"Unable to parse sheet {title} cell {Spreadsheet.GetA1Letter(column + 1)}{row + 1}: {error.Message}", error);
}
