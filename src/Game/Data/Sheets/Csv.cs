/*
 * Turns the text of a sheet into rows of cells, in one pass from left to right. The helpers share
 * the position by reference and move it past what they consume, so Read learns what ended a cell
 * by trying a comma, then a line end. Empty text gives no rows.
 */
using System.Text;

namespace Drovane.Data;

/// <summary>Reads comma-separated text. A cell in quotes may hold commas, line breaks and doubled quotes.</summary>
public static class Csv
{
    private static readonly char[] CellEnds = [',', '\r', '\n'];

    public static List<List<string>> Read(string text)
    {
        List<List<string>> rows = [];
        var at = 0;
        while (at < text.Length)
        {
            List<string> row = [];
            // A cell is read even at the end of the text, so "a," gives two cells, the second
            // empty, and a blank line gives one empty cell.
            do
                row.Add(ReadCell(text, ref at));
            while (Skip(text, ref at, ','));

            // Both are optional, so CRLF, LF or a lone CR ends one row.
            Skip(text, ref at, '\r');
            Skip(text, ref at, '\n');
            rows.Add(row);
        }
        return rows;
    }

    private static string ReadCell(string text, ref int at)
    {
        if (Skip(text, ref at, '"'))
            return ReadQuoted(text, ref at);

        var end = text.IndexOfAny(CellEnds, at);
        if (end < 0)
            end = text.Length;
        var cell = text[at..end];
        at = end;
        return cell;
    }

    private static string ReadQuoted(string text, ref int at)
    {
        var start = at;
        var cell = new StringBuilder();
        while (true)
        {
            var quote = text.IndexOf('"', at);
            if (quote < 0)
                throw new FormatException($"The quote before '{text[start..Math.Min(start + 20, text.Length)]}' is never closed");

            cell.Append(text, at, quote - at);
            at = quote + 1;
            // A second quote right after the first stands for one quote in the cell: "a""b" gives
            // a"b.
            if (!Skip(text, ref at, '"'))
                return cell.ToString();
            cell.Append('"');
        }
    }

    private static bool Skip(string text, ref int at, char expected)
    {
        if (at == text.Length || text[at] != expected)
            return false;

        at++;
        return true;
    }
}
