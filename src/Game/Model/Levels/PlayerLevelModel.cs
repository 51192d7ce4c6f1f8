using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Levels;

/// <summary>The player's own level.</summary>
public sealed class PlayerLevelModel : LevelProgressionModel
{
    /// <summary>For a bar: the last level has no end that anybody could reach, so it counts as done.</summary>
    [JsonIgnore] public float ShownProgress => IsLast ? 1f : LevelProgress;

    [JsonIgnore] public bool IsLast => GetNextLevelXp() == long.MaxValue;

    protected override IReadOnlyList<ILevelProgression> GetLevelProgression() => S.GameData.PlayerLevels;

    protected override bool NeedAddCollectRewardForLevel(int level) => GetLevelRewards(level) is not null;
}
