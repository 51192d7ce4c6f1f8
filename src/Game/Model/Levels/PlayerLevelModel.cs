using Drovane.Data;

namespace Drovane.Model.Levels;

/// <summary>The player's own level.</summary>
public sealed class PlayerLevelModel : LevelProgressionModel
{
    protected override IReadOnlyList<ILevelProgression> GetLevelProgression() => S.GameData.PlayerLevels;

    protected override bool NeedAddCollectRewardForLevel(int level) => GetLevelRewards(level) is not null;
}
