using Drovane.Data;
using Drovane.Model.Conditions;

namespace Drovane.Model.LiveOps;

/// <summary>
/// Chooses which of several offers a player gets. The choice is made once for each time the offers come, so that what
/// the player does meanwhile changes nothing.
/// </summary>
internal static class OfferOccurrence
{
    public static bool IsRunning(ITimedOfferData row) => ModelTimeHelpers.IsCurrentTimeInRange(row.GetRoundStart(), row.Duration);

    /// <summary>When the offers of now began; null while there are none.</summary>
    public static string? GetStart<T>(List<T> rows) where T : class, ITimedOfferData => rows.Find(IsRunning)?.GetRoundStart();

    /// <summary>The offer of now, and the start for which it was chosen.</summary>
    public static (T? Row, string? ResolvedStart) Resolve<T>(List<T> rows, string segment, string? id, string? resolvedStart,
        Func<string, string?> findPastId) where T : class, ITimedOfferData => GetStart(rows) switch
        {
            null => (null, resolvedStart),
            var start when Find(rows, findPastId(start), start) is { } known => (known, start),
            var start when start == resolvedStart => (Find(rows, id, start), start),
            var start => (Choose(rows, segment, start), start),
        };

    public static T? Find<T>(List<T> rows, string? id, string? start) where T : class, ITimedOfferData =>
        string.IsNullOrEmpty(id) ? null : rows.Find(row => row.Id == id && row.GetRoundStart() == start);

    public static T? Choose<T>(List<T> rows, string segment, string start) where T : class, ITimedOfferData
    {
        var offers = rows.FindAll(row => row.GetRoundStart() == start && IsRunning(row));
        var chosen = offers.Find(row => Condition.Evaluate(row.Condition, trueIfConditionEmpty: true));
        Report(segment, chosen?.Id ?? "none", start, offers);
        return chosen;
    }

    public static void Report(string segment, string id, string start, IEnumerable<ITimedOfferData> rows) => S.Analytics
        .SegmentLock(segment, id, start, SegmentFilters.Build(rows.Select(row => row.Condition).Where(condition => condition != "")))
        .Send(includePlayerState: false);
}
