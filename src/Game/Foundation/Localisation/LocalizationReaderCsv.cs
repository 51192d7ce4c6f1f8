using Drovane.Data;

namespace Drovane.Foundation;

/// <summary>
/// Reads a sheet with a column for each language. Its first row names the languages, the second marks with an x those
/// that are finished, the first column holds the ids.
/// </summary>
public sealed class LocalizationReaderCsv : ILocalizationReader
{
    public Dictionary<string, string> ReadTexts(string languageCode, string data) => ReadTexts(languageCode, Csv.Read(data));

    /// <param name="fallbackLanguage">Takes the place of texts in rows that end before the language's column.</param>
    public static Dictionary<string, string> ReadTexts(string languageCode, List<List<string>> rows, string? fallbackLanguage = null)
    {
        var texts = new Dictionary<string, string>();
        var column = FindColumn(rows, languageCode);
        if (column < 0)
            Log.Error($"LocalizationReaderCsv/ReadTexts: languageCode {languageCode} not found in columns");
        else if (Cell(rows, 1, column)?.Trim().ToLowerInvariant() != "x")
            Log.Info($"LocalizationReaderCsv/ReadTexts: languageCode {languageCode} found but marked as not exported.");
        else
            Read(rows, column, fallbackLanguage is null ? -1 : FindColumn(rows, fallbackLanguage), texts);
        return texts;
    }

    private static void Read(List<List<string>> rows, int column, int fallbackColumn, Dictionary<string, string> texts)
    {
        for (var row = 2; row < rows.Count; row++)
            if ((Cell(rows, row, column) ?? Cell(rows, row, fallbackColumn)) is { } text && !texts.TryAdd(rows[row][0], text))
                Log.Error($"LocalizationReaderCsv: Duplicate key. Key: {rows[row][0]}, {text}");
    }

    private static int FindColumn(List<List<string>> rows, string languageCode) =>
        rows.Count == 0 ? -1 : rows[0].FindLastIndex(cell => cell.Trim() == languageCode);

    private static string? Cell(List<List<string>> rows, int row, int column) =>
        row < rows.Count && column >= 0 && column < rows[row].Count ? rows[row][column] : null;
}
