using Drovane.Model.Features;

namespace Drovane.Model.Run;

// A world that holds the player up for days becomes easier.
public sealed partial class StartRoomCommand
{
    private const int LastStoryWorldId = 999;

    private static void ChooseDifficulty(PlayerModel player, CoreGameModel run)
    {
        if (player.PlayedWorld > LastStoryWorldId || player.LiveEventsModel.PlayedEventId is not null || run.IsTrialPlayed)
            return;

        if (FeatureSwitch.IsEnabled("WorldAlternativeDifficulty"))
            TrySetAlternativeDifficultyForWorld(player);
        else if (GetWaitsOver(player) is > 0 and var level)
            run.AlternateDifficultyLevel = level;
    }

    /// <summary>Remembers for each world what the player was offered. A world once finished stays as it was then.</summary>
    public static void TrySetAlternativeDifficultyForWorld(PlayerModel player)
    {
        var worlds = player.WorldAlternativeDifficulties ??= [];
        var run = player.CoreGameModel!;
        if (!worlds.TryGetValue(player.PlayedWorld, out var state))
            state = worlds[player.PlayedWorld] = player.IsWorldCompleted(player.PlayedWorld)
                ? WorldAlternativeDifficulty.TierOneLocked
                : WorldAlternativeDifficulty.None;

        if (state < WorldAlternativeDifficulty.TierOneLocked)
            state = GetWaitsOver(player) switch
            {
                0 => state,
                1 => WorldAlternativeDifficulty.TierOne,
                _ => WorldAlternativeDifficulty.TierTwo,
            };

        worlds[player.PlayedWorld] = state;
        run.AlternateDifficultyLevel = state switch
        {
            WorldAlternativeDifficulty.TierOne or WorldAlternativeDifficulty.TierOneLocked => 1,
            WorldAlternativeDifficulty.TierTwo or WorldAlternativeDifficulty.TierTwoLocked => 2,
            _ => 0,
        };
    }

    // How many of the waiting times have passed since the player came to this world.
    private static int GetWaitsOver(PlayerModel player)
    {
        var waited = Time.Clock.UtcNow - player.CurrentWorldStartTime;
        var days = S.GameData.GetConfigArray<int>("Core.AlternateDifficulties.TimeToEnable", "7;21");
        return Array.FindLastIndex(days, wait => waited.TotalDays > wait) + 1;
    }
}
