using System.Globalization;

namespace Drovane.Bench.Worlds;

/// <summary>How far guests come in each mode after the last valve, and by which day.</summary>
internal static class SeasonReport
{
    private static readonly int[] Milestones = [1, 3, 7, 14, 21, 28];

    /// <param name="seasons">The runs of each guest.</param>
    /// <param name="days">How many they played.</param>
    public static void Print(List<List<PlayedRun>> seasons, int days)
    {
        seasons.RemoveAll(runs => runs.Count == 0);
        if (seasons.Count == 0)
            return;

        int[] evenings = [.. Milestones.Where(day => day < days), days];
        Console.WriteLine($"\nafter the last valve       runs   won  {string.Join("  ", evenings.Select(day => $"day {day,2}"))}");
        Write("strength", runs => runs[^1].Leisure!.Strength / runs[0].Leisure!.Strength);
        Write("hero level", runs => runs[^1].Leisure!.HeroLevel);
        Write("stars", runs => runs[^1].Leisure!.Stars);
        foreach (var mode in seasons.SelectMany(runs => runs).GroupBy(run => run.Leisure!.Mode)
            .OrderBy(mode => mode.Key, StringComparer.Ordinal))
            Write(mode.Key, runs => GetStep(runs.FindAll(run => run.Leisure!.Mode == mode.Key)),
                $"{(double)mode.Count() / seasons.Count:0.0}", $"{mode.Average(run => run.Leisure!.IsWon ? 1d : 0d):0 %}");

        void Write(string name, Func<List<PlayedRun>, double> getValue, string runs = "", string won = "") =>
            Console.WriteLine($"{name,-25}  {runs,4}  {won,5}  " + string.Join("  ", evenings.Select(day => seasons
                .Average(season => getValue(season.FindAll(run => run.Leisure!.Day <= day))).ToString("0.0", CultureInfo.InvariantCulture)
                .PadLeft(6))));
    }

    private static double GetStep(List<PlayedRun> played) =>
        played.Max(run => run.Leisure!.Step) ?? played.Count(run => run.Leisure!.IsWon);
}
