namespace Drovane.Foundation;

/// <summary>
/// Reads PO files in which each text takes one line. Forms for numbers are texts of their own, whose ids end with
/// .zero, .one or .other. Escapes stay in the texts.
/// </summary>
public sealed class LocalizationReaderPo : ILocalizationReader
{
    private const string IdStart = "msgid \"";
    private const string TextStart = "msgstr \"";

    public Dictionary<string, string> ReadTexts(string languageCode, string data)
    {
        var texts = new Dictionary<string, string>();
        string? id = null;
        foreach (var line in data.AsSpan().EnumerateLines())
        {
            if (line.StartsWith(IdStart))
                id = Quoted(line, IdStart);
            else if (line.StartsWith(TextStart) && id is not null)
            {
                // Each file of a language begins with a header, whose id is empty.
                if (!texts.TryAdd(id, Quoted(line, TextStart)) && id != "")
                    Log.Error($"LocalizationReaderPo: Duplicate key. Key: {id}");
                id = null;
            }
        }

        return texts;
    }

    private static string Quoted(ReadOnlySpan<char> line, string start) =>
        line.Length > start.Length ? line[start.Length..^1].ToString() : "";
}
