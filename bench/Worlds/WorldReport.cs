using System.Diagnostics;
using System.Globalization;
using Drovane.Autoplay;

namespace Drovane.Bench.Worlds;

/// <summary>Plays a world many times and prints where players faint, how long rooms take and who hurts most.</summary>
internal static class WorldReport
{
    private const string One = "run";

    // People need longer to react, but read warnings, which the bot does not.
    private static readonly Dictionary<string, Func<Bot>> Players = new()
    {
        ["quick"] = () => new Bot(),
        ["sensible"] = () => new Bot { ReactionSeconds = 0.15f },
        ["new"] = () => new Bot { ReactionSeconds = 0.35f },
        ["still"] = () => new Bot { StandsStill = true },
    };

    /// <param name="args">The world, how many runs, the kind of player, and the level of the hero.</param>
    public static void Print(string[] args)
    {
        var world = args.Length > 0 ? args[0] : "1";
        var count = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 24;
        var player = args.Length > 2 ? args[2] : "sensible";
        var level = args.Length > 3 ? args[3] : "1";
        if (args is [.., One])
        {
            // One process holds one world, so each run has its own.
            Console.WriteLine(PlayedRun.Play(int.Parse(world, CultureInfo.InvariantCulture), count, Players[player](), int.Parse(level, CultureInfo.InvariantCulture)).Write());
            return;
        }

        var runs = Enumerable.Range(1, count).AsParallel().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
            .Select(seed => PlayInOwnProcess(world, seed, player, level)).OfType<PlayedRun>().OrderBy(run => run.Seed).ToList();
        Console.WriteLine($"World {world}, {runs.Count} runs of a {player} player, hero of level {level}: {runs.Count(r => r.IsWon)} won, {runs.Count(r => r.Stuck is not null)} stuck");
        PrintRooms(runs);
        PrintLayouts(runs);
        PrintDamage(runs);
        foreach (var run in runs.Where(r => r.Stuck is not null))
            Console.WriteLine($"stuck with seed {run.Seed}: {run.Stuck}");
        foreach (var error in runs.SelectMany(r => r.Errors).Distinct().Take(10))
            Console.WriteLine("error: " + error);
    }

    private static PlayedRun? PlayInOwnProcess(string world, int seed, string player, string level)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        foreach (var argument in (string[])["worlds", world, $"{seed}", player, level, One])
            start.ArgumentList.Add(argument);
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return output.Split('\n').Select(PlayedRun.Read).FirstOrDefault(run => run is not null);
    }

    private static void PrintRooms(List<PlayedRun> runs)
    {
        Console.WriteLine("\nroom  came  fainted  health left  seconds");
        foreach (var room in runs.SelectMany(r => r.Rooms).GroupBy(r => r.Number).OrderBy(g => g.Key))
            Console.WriteLine($"{room.Key,4}  {room.Count(),4}  {Some(room.Count(r => r.Fainted)),7}  {room.Average(r => r.HealthLeft),10:0 %}  {room.Average(r => r.Seconds),7:0.0}");
    }

    private static void PrintLayouts(List<PlayedRun> runs)
    {
        Console.WriteLine("\nlayout          played  fainted  health lost  seconds");
        var steps = runs.SelectMany(run => run.Rooms.Select((room, i) => (Room: room, Before: i > 0 ? run.Rooms[i - 1].HealthLeft : 1d)));
        foreach (var layout in steps.GroupBy(s => s.Room.Layout).OrderBy(g => g.Key, StringComparer.Ordinal))
            Console.WriteLine($"{layout.Key,-14}  {layout.Count(),6}  {Some(layout.Count(s => s.Room.Fainted)),7}  {layout.Average(s => s.Before - s.Room.HealthLeft),11:0 %}  {layout.Average(s => s.Room.Seconds),7:0.0}");
    }

    private static void PrintDamage(List<PlayedRun> runs)
    {
        var sources = runs.SelectMany(r => r.Damage).GroupBy(d => d.Key).Select(g => (Who: g.Key, Sum: g.Sum(d => d.Value))).OrderByDescending(s => s.Sum).ToList();
        Console.WriteLine("\ndamage by source, a run");
        foreach (var (who, sum) in sources)
            Console.WriteLine($"{who,-24} {sum / runs.Count,5}  {(double)sum / Math.Max(1, sources.Sum(s => s.Sum)),5:0 %}");
    }

    private static string Some(int count) => count == 0 ? "" : $"{count}";
}
