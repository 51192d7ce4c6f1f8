namespace Drovane.Data;

// Tables, saves and servers hold the numbers, so they never change.

public enum ElementalTypes
{
    None = 0,
    Fire = 1,
    Ice = 2,
    Poison = 3,
    Metal = 4,
    Magic = 5,
    Lightning = 6,
    Void = 7,
    Rainbow = 999,
}

/// <summary>How the runs of an event differ from others.</summary>
public enum CoreGameRule
{
    None = 0,
    StartingPerks = 1,
    StartingPerksNoShow = 2,
    PerkPool = 3,
    NoDodge = 4,
    InstaDeath = 5,
    RequireSuccess = 6,
    NoPerks = 7,
    AutoRevive = 8,
    RewardPerSec = 9,
}

public enum MiniGameType
{
    Wheel = 1,
    Board = 2,
    Digging = 3,
    KeepsakeCarnival = 4,
    Bingo = 5,
}

/// <summary>Whether a row of mini-game tasks holds their goals or what they pay.</summary>
public enum DataTypes
{
    Target = 1,
    Reward = 2,
}

public enum GuildEmblemComponentType
{
    Shape = 0,
    Pattern = 1,
    Icon = 2,
    Color = 3,
}
