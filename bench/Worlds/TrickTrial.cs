using Drovane.App;
using Drovane.Foundation;
using Drovane.Run;

namespace Drovane.Bench.Worlds;

/// <summary>Each hero, or each plate alone with the first hero, fights in the same rooms.</summary>
internal static class TrickTrial
{
    /// <summary>So many games share the work.</summary>
    public const int Parts = 8;

    private const string World = "2";
    private const double MostSecondsInARoom = 90d;

    private static readonly string[] Rooms =
        ["World_2_A2", "World_2_B1", "World_2_A4", "World_2_B3", "World_2_A5", "World_2_B5", "World_2_A3", "World_2_B2"];

    /// <param name="part">From 1: which of the candidates are played here.</param>
    /// <param name="only">Their ids; empty for all.</param>
    public static IEnumerable<PlayedRun> Play(Headless world, bool isOfHeroes, int part, int rooms, int level, IEnumerable<string> only)
    {
        world.Await(GameEntry.OpenAsync(World));
        world.Until(() => DrovaneLevelManager.Player is { Running: true });
        var candidates = (isOfHeroes ? Heroes() : Plates()).Where(one => !only.Any() || only.Contains(one.Name))
            .Where((_, place) => place % Parts == part - 1).ToList();
        foreach (var (name, heroId, perks) in candidates)
        {
            var run = new PlayedRun { HeroLevel = level, Trick = name };
            for (var i = 0; i < rooms; i++)
                run.TryRoom(world, Rooms[i % Rooms.Length], heroId, perks, MostSecondsInARoom);
            yield return run;
        }
    }

    private static IEnumerable<(string Name, string HeroId, string[] Perks)> Heroes() =>
        S.GameData.Characters.Select(row => (row.Id, row.Id, (string[])[row.Perk]));

    // The first hero without any is what the others are measured by.
    private static IEnumerable<(string Name, string HeroId, string[] Perks)> Plates()
    {
        var hero = S.GameData.Characters[0].Id;
        return S.GameData.Perks.Where(row => row is { LevelUp: true, MaxAmount: > 0 }).Select(row => (row.Id, hero,
            (string[])[.. S.GameData.GetPerkDependenciesNotYetSatisfied(row.Id, []), row.Id])).Prepend(("(none)", hero, []));
    }
}
