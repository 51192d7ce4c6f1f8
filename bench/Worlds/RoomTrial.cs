using Drovane.App;
using Drovane.DebugTools;
using Drovane.Foundation;
using Drovane.Run;

namespace Drovane.Bench.Worlds;

/// <summary>Every layout of a wing, one after the other, with a hero who never faints and is as strong as a guest who gets there.</summary>
internal static class RoomTrial
{
    private const double MostSecondsInARoom = 120d;
    private const float EnoughHealth = 0.4f;
    private const int RoomNumber = 8;

    // By the world's number; the tutorial comes first.
    private static readonly int[] HeroLevels = [1, 5, 30, 50, 95, 115, 140, 165, 185, 205, 250, 300, 340];

    public static IEnumerable<PlayedRun> Play(Headless world, int worldId, List<string> starts)
    {
        world.Await(GameEntry.OpenAsync($"{worldId}"));
        world.Until(() => DrovaneLevelManager.Player is { Running: true });
        var (hero, model) = (S.PlayerModel.CharactersModel.AddCharacter(S.PlayerModel.CurrentCharacter)!, S.PlayerModel.CoreGameModel!);
        hero.Level = HeroLevels[worldId];
        model.CurrentRoomNumber = RoomNumber;
        model.InitPlayedCharacter(hero.Id);
        model.SetupCharacter();

        var run = new PlayedRun { World = worldId, HeroLevel = hero.Level };
        foreach (var layout in S.GameData.Levels.Where(row => row.WorldId == worldId && row.WaveCount > 0
            && starts.Exists(start => row.Id.StartsWith(start, StringComparison.Ordinal))))
        {
            world.Await(TrickTour.Enter(layout.Id, hero.Id, []));
            for (var end = Time.Real + MostSecondsInARoom; Time.Real < end && DrovaneLevelManager.Instance is not { IsLevelCompleted: true };)
            {
                world.Step();
                run.Look();
                if (DrovaneLevelManager.Player?.Health is { } health && health.CurrentHealth < health.MaximumHealth * EnoughHealth)
                    health.ResetHealthToMaxHealth();
                model.LevelModel.CanCollectRewardForLevels.Clear();
            }
        }
        yield return run;
    }
}
