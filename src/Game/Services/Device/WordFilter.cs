using System.Text.RegularExpressions;

namespace Drovane.Services;

/// <summary>Finds rude words and web addresses. Only whole words count, so that harmless ones which hide a rude one pass.</summary>
public sealed partial class WordFilter(Func<string, string?> readList)
{
    private const string LookAlikes = "013457@$";
    private const string Meant = "oieastas";

    private readonly Dictionary<string, string[]> _lists = [];

    /// <summary>As they stand in the text. A listed word that ends in a star also finds all that begin like it.</summary>
    public List<string> GetAll(string text, params string[] sources)
    {
        var listed = sources.SelectMany(List).ToList();
        var words = Words().Matches(text).Select(match => match.Value).Where(word => IsListed(Fold(word), listed));
        return [.. words.Concat(Domains().Matches(text).Select(match => match.Value)).Distinct()];
    }

    private static bool IsListed(string word, List<string> listed) =>
        listed.Exists(bad => bad.EndsWith('*') ? word.StartsWith(bad[..^1], StringComparison.Ordinal) : word == bad);

    // A number is a number; only among letters does a digit stand for one.
    private static string Fold(string word) => word.Any(char.IsLetter)
        ? string.Concat(word.ToLowerInvariant().Select(letter => LookAlikes.IndexOf(letter) is >= 0 and var at ? Meant[at] : letter))
        : word;

    private string[] List(string source)
    {
        if (!_lists.TryGetValue(source, out var words))
            _lists[source] = words = (readList(source) ?? "").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        return words;
    }

    [GeneratedRegex(@"[\p{L}\p{N}@$]+")]
    private static partial Regex Words();

    [GeneratedRegex(@"\b[a-z0-9][a-z0-9-]*\.(com|net|org|info|io|gg|ly|xyz|ru|cn)\b",
        RegexOptions.IgnoreCase | RegexOptions.NonBacktracking)]
    private static partial Regex Domains();
}
