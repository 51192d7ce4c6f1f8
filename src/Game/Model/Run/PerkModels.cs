using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

// What single perks remember during a run. Chances are hundredths of a percent.

/// <summary>Pays a prize for every so much damage dealt.</summary>
public sealed partial class JackpotModel
{
    public RewardListModel? CurrentRewards { get; set; }

    public int CurrentJackpots { get; set; }

    public int HardCap { get; set; }

    public int DamageRequiredToTriggerAtRoomStart { get; set; }

    /// <summary>Hundredths of a percent of the hero's base damage.</summary>
    public int DamageRequiredMultiplier { get; set; }
}

/// <summary>Now and then finds coins.</summary>
public sealed partial class LuckyCatchModel
{
    /// <summary>The last room brought something.</summary>
    [JsonIgnore] public bool IsLuckyCatchReward { get; set; }

    public RewardItemModel? CurrentReward { get; set; }

    public int LuckyCatchChance { get; set; }

    public int CurrentCatchCount { get; set; }

    public int MaxCatchesPerRun { get; set; }

    public int MinCoins { get; set; }

    public int MaxCoins { get; set; }
}

/// <summary>Now and then gives a level.</summary>
public sealed partial class PerkLevelUpModel
{
    public int LevelUpTriggerPercent { get; set; }

    public int LevelUpTriggerCap { get; set; }

    public int LevelUpTriggerCount { get; set; }

    public bool IsLevelUpTriggered { get; set; }
}

/// <summary>Turns hits into coins.</summary>
public sealed partial class CashingInModel
{
    public RewardItemModel? CurrentReward { get; set; }

    public int CurrentCashIns { get; set; }

    public int BaseChance { get; set; }

    public int HardCap { get; set; }

    public int MinCoins { get; set; }

    public int MaxCoins { get; set; }
}
