using System.Text.RegularExpressions;

namespace Drovane.Data;

/// <summary>
/// Puts a perk's values into its description, so that no number is ever written twice. {0} is the first value as it
/// stands, {0%} a percentage, {0s} seconds and {0u} whole units of a room. Signs are left to the words.
/// </summary>
public static partial class PerkTexts
{
    // Nobody feels a fraction beside five percent.
    private const int WholeFrom = 500;

    public static string FillIn(string description, IReadOnlyList<int> values) => Place().Replace(description, match =>
    {
        var index = int.Parse(match.Groups[1].ValueSpan);
        if (index >= values.Count)
            return match.Value;

        var value = Math.Abs((decimal)values[index]);
        return match.Groups[2].Value switch
        {
            "%" => value >= WholeFrom ? $"{value / 100:0}%" : $"{value / 100:0.##}%",
            "s" => $"{value / 1000:0.##}",
            "u" => $"{value / 10:0}",
            _ => $"{value:0}",
        };
    });

    [GeneratedRegex(@"\{(\d+)([%su]?)\}")]
    private static partial Regex Place();
}
