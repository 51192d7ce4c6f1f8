namespace Drovane.Model.Timers;

/// <summary>How far the player had come in one round of something that the calendar brings again and again.</summary>
public sealed record PastRound<T>(string Id, string Start, T Progress);

/// <summary>A clock that is set back leads into a round that was left. It is found as it was, so nothing in it pays twice.</summary>
internal static class PastRounds
{
    private const int RoundsKept = 12;

    /// <summary>Does nothing without an id: no round was under way.</summary>
    public static void Keep<T>(this List<PastRound<T>> rounds, string? id, string? start, T progress)
    {
        if (string.IsNullOrEmpty(id) || start is null)
            return;

        rounds.RemoveAll(round => round.Id == id && round.Start == start);
        rounds.Add(new PastRound<T>(id, start, progress));
        if (rounds.Count > RoundsKept)
            rounds.RemoveAt(0);
    }

    /// <summary>Null for a round that is new to the player.</summary>
    public static T? Resume<T>(this List<PastRound<T>> rounds, string? id, string? start) where T : class
    {
        if (rounds.Find(round => round.Id == id && round.Start == start) is not { } known)
            return null;

        rounds.Remove(known);
        return known.Progress;
    }

    /// <summary>Which of several offers the player had in the round of that start.</summary>
    public static string? FindId<T>(this List<PastRound<T>> rounds, string start) => rounds.Find(round => round.Start == start)?.Id;
}
