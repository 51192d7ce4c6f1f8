using System.Globalization;

namespace Drovane.DebugTools;

/// <summary>The moment at which a test or an automatic run starts the game's clocks.</summary>
public static class StartDay
{
    /// <summary>A Wednesday noon, for those who don't care.</summary>
    public static readonly DateTime Usual = new(2027, 1, 6, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>"2027-03-01" is the noon of that day, "2027-03-01 23:59" that moment, both in UTC. Null for what is neither.</summary>
    public static DateTime? Parse(string text)
    {
        const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (!DateTime.TryParse(text, CultureInfo.InvariantCulture, Utc, out var moment))
            return null;

        return text.Contains(':') ? moment : moment.AddHours(12);
    }
}
