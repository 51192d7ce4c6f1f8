namespace Drovane.Data;

/// <summary>A level and the experience, counted from the very start, at which it is complete.</summary>
public interface ILevelProgression
{
    int Level { get; }

    long Xp { get; }
}

public interface ILevelProgressionReward : ILevelProgression
{
    string Rewards { get; }
}
