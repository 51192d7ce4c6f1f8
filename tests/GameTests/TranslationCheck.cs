using System.Text.RegularExpressions;

namespace Drovane.GameTests;

/// <summary>Compares a language with English: each has the other's texts, with the same placeholders, tags and escapes.</summary>
internal static partial class TranslationCheck
{
    private const string English = "en-US";

    private static readonly string[] Forms = [".zero", ".one", ".other"];

    /// <summary>What players of this language would miss, by file and id.</summary>
    public static List<string> Run(string language)
    {
        var files = Assets.All("Text").Select(id => id.Replace($"/{language}/", $"/{English}/", StringComparison.OrdinalIgnoreCase))
            .Where(id => id.StartsWith($"Localisation/{English}/", StringComparison.OrdinalIgnoreCase)).Distinct();
        var faults = files.SelectMany(file =>
        {
            var translated = file.Replace(English, language, StringComparison.OrdinalIgnoreCase);
            return Compare(translated, Texts(file), Texts(translated));
        });
        var countries = "country-" + language;
        return [.. faults, .. Compare(countries, Countries("country-" + English), Countries(countries))];
    }

    public static IEnumerable<string> Compare(string file, Dictionary<string, string> english, Dictionary<string, string> translated)
    {
        foreach (var (id, text) in english)
            if (text != "" && translated.GetValueOrDefault(id, "") == "")
                yield return $"{file}: {id} is missing";

        foreach (var (id, text) in translated)
            if (Original(id, english) is not { } original)
                yield return $"{file}: {id} is no English text";
            else if (Marks(text) is var marks && Marks(original) is var expected && !marks.SequenceEqual(expected)
                // A form that the language has for itself may say "one" in words.
                && (english.ContainsKey(id) || !marks.SequenceEqual(expected.Where(mark => mark != "{0}"))))
                yield return $"{file}: {id} has {string.Join(' ', marks)} where English has {string.Join(' ', expected)}";
    }

    /// <summary>Languages may tell more numbers apart than English does.</summary>
    private static string? Original(string id, Dictionary<string, string> english)
    {
        if (english.TryGetValue(id, out var text))
            return text;
        var general = Array.Find(Forms, ending => id.EndsWith(ending, StringComparison.Ordinal)) is { } form ? id[..^form.Length] : id;
        return english.GetValueOrDefault(general) ?? english.GetValueOrDefault(general + ".other");
    }

    private static string[] Marks(string text) => [.. Mark().Matches(text).Select(match => match.Value).Order(StringComparer.Ordinal)];

    private static Dictionary<string, string> Texts(string file) =>
        new LocalizationReaderPo().ReadTexts("", Assets.Text(file) ?? "").Where(text => text.Key != "").ToDictionary();

    private static Dictionary<string, string> Countries(string file) =>
        JsonSerialization.DeserializeObjectFromResources<Dictionary<string, string>>(file) ?? [];

    [GeneratedRegex(@"\{[^{}]*\}|<[^<>]*>|\\.|[{}<>\\]")]
    private static partial Regex Mark();
}
