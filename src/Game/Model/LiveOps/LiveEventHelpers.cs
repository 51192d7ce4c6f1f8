using Drovane.Data;

namespace Drovane.Model.LiveOps;

/// <summary>How hard the modes are that grow with the player.</summary>
public static partial class LiveEventHelpers
{
    // Each as a plain factor; 0 when the mode has no rows.

    public static float GetSpeedrunMultiplier() => GetDifficulty("SpeedRun", GetStoryProgress());

    public static float GetGauntletMultiplier() => GetDifficulty("Gauntlet", GetStoryProgress());

    public static float GetWeeklyDungeonMultiplier() => GetDifficulty("WeeklyEvent", GetStoryProgress());

    public static float GetDamageEventMultiplier() => GetDifficulty("DamageEvent", GetStoryProgress());

    public static float GetEndlessTowerDifficultyMultiplier() => GetDifficulty("EndlessTower", S.PlayerModel.EndlessTowerModel.TowerFloor + 1);

    /// <summary>Grows with every completed world.</summary>
    public static float GetGemEventsMultiplier()
    {
        var data = S.GameDataLoader.GameData;
        var worlds = Math.Max(0, GetStoryProgress() - 1);
        var perWorld = data.GetConfig("GemEvent.DifficultyPerCompletedWorld", 11350) / 10000f;
        return MathF.Pow(perWorld, worlds) * (data.GetConfig("GemEvent.Difficulty.AdditionalIncrease", 2750) / 10000f * worlds + 1f);
    }

    /// <summary>The last row of the event's block whose threshold is reached. Rows without an id belong to the block above them.</summary>
    public static DynamicDifficultyData? ResolveDynamicDifficultyData(string eventId, int progress)
    {
        DynamicDifficultyData? result = null;
        var isInBlock = false;
        foreach (var row in S.GameDataLoader.GameData.DynamicDifficulty)
        {
            isInBlock = row.Id == eventId || row.Id == "" && isInBlock;
            if (isInBlock && row.CurrentWorld <= progress)
                result = row;
        }
        return result;
    }

    private static int GetStoryProgress() => S.PlayerModel.GetLastStoryWorldUnlockedId();

    private static float GetDifficulty(string eventId, int progress) =>
        ResolveDynamicDifficultyData(eventId, progress) is { } row ? row.DifficultyMultiplier / 100f : 0f;
}
