using System.Text.RegularExpressions;

namespace Drovane.Data;

/// <summary>
/// Puts a perk's values into its description, so that no number is ever written twice. {0} is the first value as it
/// stands, {0%} a percentage, {0r} what it leaves of the whole, {0s} seconds and {0u} whole units of a room. An e before the
/// number means the element that the perk sets hits on: {e2%}. Signs are left to the words.
/// </summary>
public static partial class PerkTexts
{
    // Nobody feels a fraction beside five percent.
    private const int WholeFrom = 500;

    public static string FillIn(string description, IReadOnlyList<int> values, IReadOnlyList<int>? element = null) =>
        Place().Replace(description, match =>
    {
        var source = match.Groups[1].Length > 0 ? element ?? [] : values;
        var index = int.Parse(match.Groups[2].ValueSpan);
        if (index >= source.Count)
            return match.Value;

        var value = Math.Abs((decimal)source[index]);
        return match.Groups[3].Value switch
        {
            "%" => value >= WholeFrom ? $"{value / 100:0}%" : $"{value / 100:0.##}%",
            "r" => $"{100 - value / 100:0}%",
            "s" => $"{value / 1000:0.##}",
            "u" => $"{value / 10:0}",
            _ => $"{value:0}",
        };
    });

    /// <summary>Numbers of its element are among its words.</summary>
    public static bool TellsElement(string description) => description.Contains("{e", StringComparison.Ordinal);

    [GeneratedRegex(@"\{(e?)(\d+)([%rsu]?)\}")]
    private static partial Regex Place();
}
