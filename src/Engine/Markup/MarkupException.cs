namespace Drovane.Engine;

/// <summary>Where something stands in a file.</summary>
internal readonly record struct FilePlace(string File, int Line, int Column)
{
    public MarkupException Error(string text) => new($"{File}({Line},{Column}): {text}");

    public override string ToString() => $"{File}({Line},{Column})";
}

/// <summary>Something wrong in a file: which file, line and column, and what was expected.</summary>
public sealed class MarkupException : Exception
{
    internal MarkupException(string text) : base(text) { }
}

internal static class Guess
{
    /// <summary>What the writer may have meant, as the end of an error.</summary>
    public static string For(string wrong, IEnumerable<string> names)
    {
        var (best, least) = ("", wrong.Length < 4 ? 2 : Math.Max(2, wrong.Length / 3) + 1);
        foreach (var name in names)
            if (Distance(wrong, name) is var distance && distance < least)
                (best, least) = (name, distance);
        return best.Length == 0 ? "" : $"; did you mean {best}?";
    }

    // How many letters must be changed, added or dropped.
    private static int Distance(string a, string b)
    {
        var row = new int[b.Length + 1];
        for (var j = 0; j <= b.Length; j++)
            row[j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var change = diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(change, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[b.Length];
    }
}
