using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Levels;

/// <summary>A level that experience raises, and the levels reached whose rewards still wait.</summary>
public abstract class LevelProgressionModel
{
    /// <summary>In the order they were reached.</summary>
    public List<int> CanCollectRewardForLevels { get; set; } = [];

    [AlwaysWrite] public int Level { get; set; } = 1;

    /// <summary>All experience since the first level.</summary>
    public long Xp { get; set; }

    public bool CanCollect => CanCollectRewardForLevels.Count > 0;

    /// <summary>The part of the current level that is done, 0 to 1.</summary>
    [JsonIgnore]
    public float LevelProgress
    {
        get
        {
            var from = GetProgressionForLevel(Level - 1)?.Xp ?? 0;
            return (float)((double)(Xp - from) / (GetNextLevelXp() - from));
        }
    }

    [JsonIgnore] public string LevelAmountWithMax => $"{Xp} / {GetNextLevelXp()}";

    /// <summary>0 when there are no levels at all.</summary>
    [JsonIgnore] public int MaxLevel => GetLevelProgression() is [.., var last] ? last.Level : 0;

    [JsonIgnore] public long XpNeededForNextLevel => GetNextLevelXp() - Xp;

    [JsonIgnore] public string XpNeededForNextLevelFormatN0 => XpNeededForNextLevel.FormatN0();

    public void Reset()
    {
        Xp = 0;
        Level = 1;
    }

    /// <summary>True when it raised the level.</summary>
    public bool AddXp(long xp)
    {
        if (xp < 1)
            return false;

        var before = Level;
        Xp = xp > long.MaxValue - Xp ? long.MaxValue : Xp + xp;
        // Past the last level the next one is out of reach.
        while (GetProgressionForLevel(Level) is { } current && Xp >= current.Xp)
        {
            Level++;
            if (NeedAddCollectRewardForLevel(Level))
                CanCollectRewardForLevels.Add(Level);
        }

        return Level > before;
    }

    public ILevelProgression? GetProgressionForLevel(int level)
    {
        foreach (var row in GetLevelProgression())
            if (row.Level == level)
                return row;
        return null;
    }

    /// <summary>The experience at which the next level begins.</summary>
    public long GetNextLevelXp() => GetProgressionForLevel(Level)?.Xp ?? long.MaxValue;

    public string? GetLevelRewards(int level) =>
        GetProgressionForLevel(level) is ILevelProgressionReward { Rewards: { Length: > 0 } rewards } ? rewards : null;

    protected abstract IReadOnlyList<ILevelProgression> GetLevelProgression();

    protected abstract bool NeedAddCollectRewardForLevel(int level);
}
