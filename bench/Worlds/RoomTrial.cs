using Drovane.App;
using Drovane.Foundation;
using Drovane.Run;

namespace Drovane.Bench.Worlds;

/// <summary>Every layout of a wing, one after the other, with a hero who never faints and is as strong as a guest who gets there.</summary>
internal static class RoomTrial
{
    private const double MostSecondsInARoom = 120d;

    // By the world's number; the tutorial comes first.
    private static readonly int[] HeroLevels = [1, 5, 35, 110, 225, 295, 370, 415, 460, 500, 540, 580, 620];

    /// <param name="world">The game.</param>
    /// <param name="worldId">The wing.</param>
    /// <param name="starts">With which words the layouts begin.</param>
    /// <param name="nozzle">What he screws onto his gun: some carry no further than seven units.</param>
    public static IEnumerable<PlayedRun> Play(Headless world, int worldId, List<string> starts, string? nozzle)
    {
        Evening.ScrewOn(nozzle);
        world.Await(GameEntry.OpenAsync($"{worldId}"));
        world.Until(() => DrovaneLevelManager.Player is { Running: true });
        var run = new PlayedRun { World = worldId, HeroLevel = HeroLevels[worldId] };
        foreach (var layout in S.GameData.Levels.Where(row => row.WorldId == worldId && row.WaveCount > 0
            && starts.Exists(start => row.Id.StartsWith(start, StringComparison.Ordinal))))
            run.TryRoom(world, layout.Id, S.PlayerModel.CurrentCharacter, [], MostSecondsInARoom);
        yield return run;
    }
}
