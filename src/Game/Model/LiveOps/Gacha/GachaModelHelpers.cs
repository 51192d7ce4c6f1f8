using System.Globalization;
using System.Text.RegularExpressions;

namespace Drovane.Model.LiveOps;

public static partial class GachaModelHelpers
{
    private const string CounterPrefix = "Bb.";

    /// <summary>
    /// A number, or a multiple of one of the player's counters with limits: 2*Bb.Sessions/3#min5#max100.
    /// A text that is neither is logged and counts as 0.
    /// </summary>
    public static int GetRewardAmountFromString(string? s)
    {
        try
        {
            if (s?.Contains('*') != true)
                return Read(s);

            var parts = Limits().Replace(s, "").Split('*');
            if (!parts[1].StartsWith(CounterPrefix, StringComparison.Ordinal))
                return Read(parts[0]);

            var counter = parts[1][CounterPrefix.Length..].Split('/');
            var divisor = counter.Length > 1 ? Read(counter[1]) : 1;
            var amount = divisor == 0 ? 0 : (long)S.PlayerModel.BlackboardModel.GetCounter(counter[0]) * Read(parts[0]) / divisor;
            return (int)Limit(amount, s);
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentNullException)
        {
            S.Log.Error($"GachaModelHelpers: '{s}' is no amount");
            return 0;
        }
    }

    private static long Limit(long amount, string text)
    {
        foreach (Match limit in Limits().Matches(text))
            if (limit.Groups[1].Value == "min")
                amount = Math.Max(amount, Read(limit.Groups[2].Value));
        foreach (Match limit in Limits().Matches(text))
            if (limit.Groups[1].Value == "max")
                amount = Math.Min(amount, Read(limit.Groups[2].Value));
        return Math.Clamp(amount, int.MinValue, int.MaxValue);
    }

    private static int Read(string? number) => int.Parse(number!, NumberStyles.Integer, CultureInfo.InvariantCulture);

    [GeneratedRegex("#(min|max)([0-9]+)")]
    private static partial Regex Limits();
}
