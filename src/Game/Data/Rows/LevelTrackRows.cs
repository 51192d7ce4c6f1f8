using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>An account level. Experience counts from the very start, not from the level before.</summary>
public sealed class PlayerLevelsData : ILevelProgressionReward
{
    [JsonProperty("L"), ValidateUnique] public int Level { get; set; }
    // At which the level is complete.
    public long Xp { get; set; }
    [JsonProperty("R"), ValidateReward(allowEmpty: true)] public string Rewards { get; set; } = "";
}

/// <summary>A level within a run. Experience counts from the start of the run.</summary>
public sealed class CorePlayerLevelsData : ILevelProgression
{
    [JsonProperty("L")] public int Level { get; set; }
    // At which the level is complete.
    public long Xp { get; set; }
}

/// <summary>What an account level pays on each tier; the first tier is free.</summary>
public sealed class ProgressionRewardData
{
    [JsonProperty("L"), ValidateUnique] public int PlayerLevel { get; set; }
    [JsonProperty("T"), ValidateReward] public List<string> Tiers { get; set; } = [];
}

/// <summary>A chest that a guild fills together.</summary>
public sealed class ChestWithLevelData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("L")] public int Level { get; set; }
    [JsonProperty("C")] public string CurrencyNeeded { get; set; } = "";
    // Counted from the first chest.
    [JsonProperty("CA")] public int CurrencyNeededAmount { get; set; }
    [JsonProperty("R"), ValidateReward] public string Reward { get; set; } = "";
}
