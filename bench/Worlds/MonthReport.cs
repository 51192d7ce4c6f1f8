using System.Globalization;
using Drovane.Foundation;

namespace Drovane.Bench.Worlds;

/// <summary>Plays months and prints how the wings fell, how the guests grew and when there was something new.</summary>
internal static class MonthReport
{
    private static readonly Dictionary<string, (double MinutesADay, string Player)> Kinds = new()
    {
        ["20min"] = (20d, "sensible"),
        ["45min"] = (45d, "sensible"),
        ["1hour"] = (60d, "sensible"),
        ["3hours"] = (180d, "sensible"),
        ["new"] = (60d, "new"),
    };

    private const int WrongUse = 64;

    private const string Help = """
        month KIND SEEDS DAYS [MORE [FOLDER]]
          KIND       20min, 45min, 1hour, 3hours or new
          SEEDS      a player's, or the first and the last: 1-5
          DAYS       the most that anybody gets for the story
          MORE       days after the last valve
          FOLDER     keeps everybody as he was at the last valve, and begins there the next time
        """;

    public static int Print(string[] args)
    {
        if (Parse(args) is not var (minutes, player, firstSeed, count, days, daysAfter))
        {
            Console.Error.WriteLine(Help);
            return WrongUse;
        }

        var guests = new GuestBook(args.ElementAtOrDefault(4));
        if (Evening.PlayMany(count, player, Play, firstSeed, guests.Open) is not { } months)
            return 0;

        var played = months.ConvertAll(month => month.Runs.FindAll(run => run.After is not null));
        Console.WriteLine($"{player} players: {played.Count}, {minutes} minutes a day, for {days} days at most");
        PrintWings(played);
        PrintDays(played);
        PrintNews(played);
        if (daysAfter > 0)
            SeasonReport.Print(months.ConvertAll(month => month.Runs.FindAll(run => run.Leisure is not null)), daysAfter);
        WorldReport.PrintFaults(months);
        return 0;

        IEnumerable<PlayedRun> Play(Headless game, int seed)
        {
            var month = new Month(game);
            foreach (var run in month.Play(minutes, days))
                yield return run;
            if (daysAfter == 0 || !S.PlayerModel.HasCompletedStory())
                yield break;

            S.PlayerModelManager.Flush();
            guests.Write(game, seed);
            foreach (var run in month.PlayOn(minutes, daysAfter))
                yield return run;
        }
    }

    private static (double Minutes, string Player, int FirstSeed, int Count, int Days, int DaysAfter)? Parse(string[] args)
    {
        if (args.Length is < 3 or > 5 || !Kinds.TryGetValue(args[0], out var kind))
            return null;

        var seeds = Array.ConvertAll(args[1].Split('-'), ToNumber);
        var (count, days, daysAfter) = (seeds[^1] - seeds[0] + 1, ToNumber(args[2]), args.Length > 3 ? ToNumber(args[3]) : 0);
        return seeds is [> 0] or [> 0, > 0] && count > 0 && days > 0 && daysAfter >= 0
            ? (kind.MinutesADay, kind.Player, seeds[0], count, days, daysAfter)
            : null;
    }

    private static int ToNumber(string word) =>
        int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1;

    private static void PrintWings(List<List<PlayedRun>> months)
    {
        Console.WriteLine("\nwing  won by   day  hours  runs  half  most  staff  guest");
        var (firstStaff, firstGuest) = (0d, 0d);
        for (var wing = 1; wing <= WorldReport.LastWorld; wing++)
        {
            var tries = months.Select(runs => UntilWon(runs, wing)).Where(runs => runs.Count > 0).ToList();
            if (tries.Count == 0)
                return;

            var wins = tries.Select(runs => runs[^1]).Where(run => run.IsWon).Select(run => run.After!).ToList();
            var (staff, guest) = (tries[0][^1].After!.Staff, tries.Average(runs => runs[^1].After!.Strength));
            if (wing == 1)
                (firstStaff, firstGuest) = (staff, guest);
            Console.WriteLine($"{wing,4}  {wins.Count,6}  {Mean(wins, win => win.Day),4:0.0;;-}  {Mean(wins, win => win.Hours),5:0.0;;-}  "
                + $"{tries.Average(runs => runs.Count),4:0.0}  {tries.Select(runs => runs.Count).Order().ElementAt(tries.Count / 2),4}  "
                + $"{tries.Max(runs => runs.Count),4}  "
                + $"{staff / firstStaff,5:0.0}  {guest / firstGuest,5:0.0}");
        }
    }

    private static void PrintDays(List<List<PlayedRun>> months)
    {
        Console.WriteLine("\nday  wing  level  stars  heroes  pets  coins earned    left  the hero waits for");
        var all = months.SelectMany(runs => runs.Select(run => run.After!).GroupBy(after => after.Day, (_, day) => day.Last()));
        foreach (var evenings in all.GroupBy(evening => evening.Day).OrderBy(day => day.Key))
            Console.WriteLine($"{evenings.Key,3}  {Mean(evenings, e => e.Wing),4:0.0}  {Mean(evenings, e => e.HeroLevel),5:0}  "
                + $"{Mean(evenings, e => e.Stars),5:0.0}  {Mean(evenings, e => e.Heroes),6:0.0}  {Mean(evenings, e => e.Pets),4:0.0}  "
                + $"{Mean(evenings, e => e.CoinsEarned),12:0}  {Mean(evenings, e => e.CoinsLeft),6:0}  "
                + evenings.CountBy(e => e.WaitsFor).MaxBy(reason => reason.Value).Key);
    }

    // What one of them found tells more than a mean.
    private static void PrintNews(List<List<PlayedRun>> months)
    {
        Console.WriteLine($"\nhours without news, at most: {string.Join(", ", months.Select(runs => $"{GetLongestWait(runs):0.0}"))}");
        foreach (var hour in months[0].Select(run => run.After!).Where(after => after.News.Count > 0)
            .GroupBy(after => (int)after.Hours + 1))
            Console.WriteLine($"hour {hour.Key,2}: {string.Join(", ", hour.SelectMany(after => after.News))}");
    }

    private static double GetLongestWait(List<PlayedRun> runs)
    {
        var (longest, last) = (0d, 0d);
        foreach (var after in runs.Select(run => run.After!).Where(after => after.News.Count > 0))
            (longest, last) = (Math.Max(longest, after.Hours - last), after.Hours);
        return longest;
    }

    private static List<PlayedRun> UntilWon(List<PlayedRun> runs, int wing)
    {
        var tries = runs.FindAll(run => run.World == wing);
        var won = tries.FindIndex(run => run.IsWon);
        return won < 0 ? tries : tries[..(won + 1)];
    }

    private static double Mean(IEnumerable<Standing> standings, Func<Standing, double> value) =>
        standings.Select(value).DefaultIfEmpty(0d).Average();
}
