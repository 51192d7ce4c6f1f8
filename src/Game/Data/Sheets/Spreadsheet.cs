namespace Drovane.Data.Sheets;

/// <summary>Names cells as spreadsheets do.</summary>
public static class Spreadsheet
{
    /// <summary>Columns count from 1: A, B … Z, AA. None for 0 or less.</summary>
    public static string GetA1Letter(int column)
    {
        var letters = "";
        for (; column > 0; column = (column - 1) / 26)
            letters = (char)('A' + (column - 1) % 26) + letters;
        return letters;
    }
}
