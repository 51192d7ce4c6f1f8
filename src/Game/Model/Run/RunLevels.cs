using Drovane.Data;
using Drovane.Model.Levels;

namespace Drovane.Model.Run;

/// <summary>The hero's level in a run. Every level gives a choice of perks.</summary>
public sealed class CoreGameLevelModel : LevelProgressionModel
{
    protected override IReadOnlyList<ILevelProgression> GetLevelProgression() => S.GameData.CorePlayerLevels;

    protected override bool NeedAddCollectRewardForLevel(int level) => true;
}

/// <summary>A fighter's level in an arena match: few levels, all equally far apart.</summary>
public sealed class ArenaLevelModel : LevelProgressionModel
{
    private List<FlatLevelProgression>? _levels;

    protected override IReadOnlyList<ILevelProgression> GetLevelProgression() => _levels ??= BuildLevels();

    protected override bool NeedAddCollectRewardForLevel(int level) => true;

    private static List<FlatLevelProgression> BuildLevels()
    {
        var gameData = S.GameData;
        var levels = Enumerable.Range(1, gameData.GetConfig("ArenaPvP.Xp.MaxLevel", 10));
        long xpPerLevel = gameData.GetConfig("ArenaPvP.Xp.PerLevel", 100);
        return [.. levels.Select(level => new FlatLevelProgression(level, level * xpPerLevel))];
    }

    private sealed record FlatLevelProgression(int Level, long Xp) : ILevelProgression;
}
