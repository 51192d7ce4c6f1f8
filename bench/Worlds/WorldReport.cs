using System.Globalization;

namespace Drovane.Bench.Worlds;

/// <summary>Plays a world or the first hour many times, and prints where players faint, how long rooms take and who hurts most.</summary>
internal static class WorldReport
{
    public const int LastWorld = 12;
    private const int LastFloor = 14;
    private const int SlowestShown = 20;
    private const double LongSilence = 1.5;
    private const double MuchSilence = 0.2;
    private const double LongUnhurt = 20d;

    /// <param name="args">The world, how many runs, the kind of player, the level of the hero, which hero, and anywhere a nozzle.</param>
    public static void PrintWorld(string[] args)
    {
        var nozzle = FindNozzle(args);
        args = [.. args.Where(arg => arg != nozzle)];
        var (world, player, level) = (Number(args, 0, 1), args.ElementAtOrDefault(2) ?? "sensible", Number(args, 3, 1));
        if (Evening.PlayMany(Number(args, 1, 24), player,
            (game, _) => Evening.PlayWorld(game, world, level, args.ElementAtOrDefault(4), nozzle)) is not { } evenings)
            return;

        var runs = evenings.SelectMany(evening => evening.Runs).ToList();
        Console.WriteLine($"World {world}, {runs.Count} runs of a {player} player, hero of level {level}: {Sum(runs)}");
        PrintRooms(runs);
        PrintLayouts(runs);
        PrintDamage(runs);
        StepCost.Print([.. runs.Select(run => run.Cost).OfType<StepCost>()]);
        PrintFaults(evenings);
    }

    /// <param name="args">How many players, of which kind, and for how many hours.</param>
    public static void PrintHour(string[] args)
    {
        var (player, hours) = (args.ElementAtOrDefault(1) ?? "sensible", Number(args, 2, 1));
        if (Evening.PlayMany(Number(args, 0, 24), player, (game, _) => new Month(game).Play(minutesADay: 60d, hours)) is not { } evenings)
            return;

        Console.WriteLine($"The first {(hours == 1 ? "hour" : $"{hours} hours")} of {evenings.Count} {player} players\n");
        Console.WriteLine("run  world  players  hero level");
        var runs = evenings.SelectMany(evening => evening.Runs.Select((run, number) => (Run: run, Number: number)));
        foreach (var alike in runs.GroupBy(r => (r.Number, r.Run.World), r => r.Run).OrderBy(g => g.Key))
            Console.WriteLine($"{alike.Key.Number,3}  {alike.Key.World,5}  {alike.Count(),7}  "
                + $"{alike.Average(r => r.HeroLevel),10:0}  {Sum([.. alike])}");
        PrintFaults(evenings);
    }

    /// <param name="args">"heroes" or "plates", in how many rooms each, the level of the hero, and which of them.</param>
    public static void PrintTricks(string[] args)
    {
        var (isOfHeroes, rooms, level) = (args is ["heroes", ..], Number(args, 1, 8), Number(args, 2, 15));
        if (Evening.PlayMany(TrickTrial.Parts, "sensible",
            (game, part) => TrickTrial.Play(game, isOfHeroes, part, rooms, level, args.Skip(3))) is not { } evenings)
            return;

        Console.WriteLine("                          health lost  seconds");
        foreach (var (trick, lost, seconds) in evenings.SelectMany(evening => evening.Runs).GroupBy(run => run.Trick)
            .Select(runs => (Trick: runs.Key, Rooms: runs.SelectMany(run => run.Rooms).ToList()))
            .Select(tried => (tried.Trick, Lost: tried.Rooms.Average(room => room.HealthLost), tried.Rooms.Average(room => room.Seconds)))
            .OrderBy(tried => tried.Lost))
            Console.WriteLine($"{trick,-24}  {lost,11:0 %}  {seconds,7:0.0}");
        PrintFaults(evenings);
    }

    /// <param name="args">
    /// How many times, perhaps with which nozzle, and with which words the layouts begin, such as World_8_ or World_1_B7.
    /// </param>
    public static void PrintRoomTimes(string[] args)
    {
        var nozzle = FindNozzle(args);
        var only = args.Skip(1).Where(arg => arg != nozzle).DefaultIfEmpty("World_").ToList();
        int[] worlds = [.. Enumerable.Range(1, LastWorld).Where(world => only.Exists(start =>
            start.StartsWith($"World_{world}_", StringComparison.Ordinal)
            || $"World_{world}_".StartsWith(start, StringComparison.Ordinal)))];
        if (Evening.PlayMany(Number(args, 0, 2) * worlds.Length, "sensible",
            (game, seed) => RoomTrial.Play(game, worlds[(seed - 1) % worlds.Length], only, nozzle)) is not { } evenings)
            return;

        var layouts = evenings.SelectMany(evening => evening.Runs).SelectMany(run => run.Rooms).GroupBy(room => room.Layout).ToList();
        Console.WriteLine($"{layouts.Count} layouts, {layouts.Average(layout => layout.Average(room => room.Seconds)):0.0} s each\n"
            + "\nlayout          seconds  longest  health lost");
        foreach (var slow in layouts.OrderByDescending(layout => layout.Average(room => room.Seconds)).Take(SlowestShown))
            Console.WriteLine($"{slow.Key,-14}  {slow.Average(room => room.Seconds),7:0.0}  {slow.Max(room => room.Seconds),7:0}  "
                + $"{slow.Average(room => room.HealthLost),11:0 %}");
        Console.WriteLine("\nlayout          seconds unhurt, and who stood where");
        foreach (var left in layouts.Select(layout => layout.MaxBy(room => room.UnhurtSeconds)!)
            .Where(room => room.UnhurtSeconds > LongUnhurt).OrderByDescending(room => room.UnhurtSeconds))
            Console.WriteLine($"{left.Layout,-14}  {left.UnhurtSeconds,3:0}  {left.Unhurt}");
        PrintSilence(layouts);
        PrintWalks(layouts);
        PrintFaults(evenings);
    }

    private static string? FindNozzle(string[] args) =>
        args.FirstOrDefault(arg => arg.StartsWith("Weapon", StringComparison.Ordinal));

    private static void PrintSilence(List<IGrouping<string, PlayedRoom>> layouts)
    {
        var (plays, waits) = (layouts.Sum(rooms => rooms.Count()), layouts.Sum(rooms => rooms.Count(IsLongWait)));
        Console.WriteLine($"\nIn {waits} of {plays} rooms the hero had nobody to shoot at for more than {LongSilence} s\n"
            + "layout          silent  longest  how often  who stood where a second into it");
        foreach (var (rooms, share) in layouts
            .Select(rooms => (Rooms: rooms, Share: rooms.Sum(room => room.SilentSeconds) / rooms.Sum(room => room.Seconds)))
            .Where(layout => layout.Share > MuchSilence || layout.Rooms.Any(IsLongWait))
            .OrderByDescending(layout => layout.Rooms.Max(room => room.LongestSilence)))
        {
            var worst = rooms.MaxBy(room => room.LongestSilence)!;
            Console.WriteLine($"{rooms.Key,-14}  {share,6:0 %}  {worst.LongestSilence,7:0.0}  {rooms.Count(IsLongWait),9}  {worst.Hidden}");
        }

        static bool IsLongWait(PlayedRoom room) => room.LongestSilence > LongSilence;
    }

    private static void PrintWalks(List<IGrouping<string, PlayedRoom>> layouts)
    {
        var walks = layouts.Select(layout => (layout.Key, Seconds: layout.Average(room => room.WalkSeconds))).ToList();
        var fights = layouts.Average(layout => layout.Average(room => room.Seconds));
        Console.WriteLine($"\nFrom the last defeat to the door: {walks.Average(walk => walk.Seconds):0.0} s, "
            + $"{walks.Average(walk => walk.Seconds) / (fights + walks.Average(walk => walk.Seconds)):0 %} of the time");
        foreach (var (layout, seconds) in walks.OrderByDescending(walk => walk.Seconds).Take(SlowestShown))
            Console.WriteLine($"{layout,-14}  {seconds,7:0.0}");
    }

    private static string Sum(List<PlayedRun> runs)
    {
        var faints = runs.Where(run => run.Rooms[^1].Fainted).Select(run => run.Rooms[^1]).ToList();
        var early = faints.Count(room => room.Number < LastFloor);
        var atBoss = faints.FindAll(room => room.Layout.EndsWith("_Boss", StringComparison.Ordinal));
        return $"{runs.Count(run => run.IsWon)} won; fainted {early} before room {LastFloor}, "
            + $"{faints.Count - early - atBoss.Count} after it, {atBoss.Count} at the boss"
            + (atBoss.Count > 0 ? $", who had {atBoss.Average(room => room.StaffLeft):0 %} left; " : "; ")
            + $"{runs.Select(run => run.Minutes).DefaultIfEmpty().Average():0.0} minutes";
    }

    private static void PrintRooms(List<PlayedRun> runs)
    {
        Console.WriteLine("\nroom  came  fainted  health left  seconds");
        foreach (var room in runs.SelectMany(r => r.Rooms).GroupBy(r => r.Number).OrderBy(g => g.Key))
            Console.WriteLine($"{room.Key,4}  {room.Count(),4}  {Faints(room),7}  "
                + $"{room.Average(r => r.HealthLeft),11:0 %}  {room.Average(r => r.Seconds),7:0.0}");
    }

    private static void PrintLayouts(List<PlayedRun> runs)
    {
        Console.WriteLine("\nlayout          played  fainted  health lost  seconds  longest");
        foreach (var layout in runs.SelectMany(r => r.Rooms).GroupBy(r => r.Layout).OrderBy(g => g.Key, StringComparer.Ordinal))
            Console.WriteLine($"{layout.Key,-14}  {layout.Count(),6}  {Faints(layout),7}  {layout.Average(r => r.HealthLost),11:0 %}  "
                + $"{layout.Average(r => r.Seconds),7:0.0}  {layout.Max(r => r.Seconds),7:0}");
    }

    private static void PrintDamage(List<PlayedRun> runs)
    {
        Console.WriteLine("\nsource                    health lost in a run  largest blow");
        foreach (var (who, sum, largest) in runs.SelectMany(r => r.Damage).GroupBy(d => d.Key).Select(g => (g.Key,
            Sum: g.Sum(d => d.Value), Largest: runs.Max(r => r.LargestBlows.GetValueOrDefault(g.Key)))).OrderByDescending(s => s.Sum))
            Console.WriteLine($"{who,-24}  {sum / runs.Count,20:0 %}  {largest,12:0 %}");
    }

    public static void PrintFaults(List<Evening> evenings)
    {
        foreach (var evening in evenings)
            foreach (var fault in evening.Runs.Where(run => run.Stuck is not null).Select(run => "stuck in " + run.Stuck)
                .Concat(evening.Errors.Take(3)))
                Console.WriteLine($"seed {evening.Seed}: {fault.Split('\n')[0]}");
    }

    private static string Faints(IEnumerable<PlayedRoom> rooms) => rooms.Count(room => room.Fainted) is > 0 and var count ? $"{count}" : "";

    private static int Number(string[] args, int index, int usual) =>
        index < args.Length ? int.Parse(args[index], CultureInfo.InvariantCulture) : usual;
}
