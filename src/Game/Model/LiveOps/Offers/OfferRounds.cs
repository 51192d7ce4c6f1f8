using Drovane.Data;

namespace Drovane.Model.LiveOps;

/// <summary>Lets a row that repeats stand for each of its rounds.</summary>
public static class OfferRounds
{
    /// <summary>The start of the latest round that has begun, or begins within so many milliseconds; before that, of the first.</summary>
    public static string GetRoundStart(this IRepeatedData row, long lookAhead = 0)
    {
        if (row.RepeatAfter == "" || row.StartDate == "")
            return row.StartDate;

        var first = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(row.StartDate);
        var period = Math.Max(1, ModelTimeHelpers.GetDurationInMilliseconds(row.RepeatAfter));
        var rounds = Math.Max(0, ModelTimeHelpers.GetTimeNow() + lookAhead - first) / period;
        return ModelTimeHelpers.ConvertUnixMillisecondsToIsoDate(first + rounds * period);
    }
}
