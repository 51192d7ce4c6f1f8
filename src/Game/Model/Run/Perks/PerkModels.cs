using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

// What single perks remember during a run. Chances are hundredths of a percent.

/// <summary>Pays a prize for every so much damage dealt.</summary>
public sealed class JackpotModel
{
    private const string GachaBoxPrefix = "Jackpot";
    private const string FallBackGachaBox = "JackpotMain";

    [JsonConstructor]
    public JackpotModel() { }

    /// <param name="perkStats">The damage in hundredths of a percent of the hero's base damage, and the most prizes of a run.</param>
    public JackpotModel(List<int> perkStats)
    {
        (DamageRequiredMultiplier, HardCap) = (perkStats[0], perkStats[1]);
        UpdateDamage();
        RandomizeNextReward();
    }

    /// <summary>The next prize; null when there is none.</summary>
    public RewardListModel? CurrentRewards { get; set; }

    public int CurrentJackpots { get; set; }

    public int HardCap { get; set; }

    public int DamageRequiredToTriggerAtRoomStart { get; set; }

    /// <summary>Damage still to deal.</summary>
    [JsonIgnore] public int DamageRequiredToTrigger { get; set; }

    /// <summary>Hundredths of a percent of the hero's base damage.</summary>
    public int DamageRequiredMultiplier { get; set; }

    /// <summary>A stronger form of the perk was taken. The prize stays.</summary>
    public void UpdateModel(List<int> perkStats)
    {
        if (DamageRequiredMultiplier == perkStats[0] && HardCap == perkStats[1])
            return;

        (DamageRequiredMultiplier, HardCap) = (perkStats[0], perkStats[1]);
        UpdateDamage();
    }

    public void RandomizeNextReward()
    {
        if (CurrentJackpots >= HardCap)
            return;

        var box = GachaBoxPrefix + S.PlayerModel.PlayedWorld;
        if (S.GameData.GetGachaBox(box).Count == 0)
        {
            S.Log.Warning($"No Jackpot gacha defined for {box}, using {FallBackGachaBox}");
            box = FallBackGachaBox;
        }

        CurrentRewards = S.PlayerModel.GachaModel.GetGachaRewards(box);
        if (CurrentRewards is null)
            S.Log.Error($"Invalid gachabox config for {box}: no gacha");
    }

    /// <summary>Pays the prize and draws the next.</summary>
    public void CollectReward()
    {
        // A health kit is used on the spot, and is no loot.
        CurrentRewards?.Rewards.RemoveAll(reward => reward.Id == CoreGameModel.HealthKit);
        S.PlayerModel.CoreGameModel?.CoreGameRewards?.AddRewards(CurrentRewards, combineSameRewards: true);
        CurrentRewards = null;
        UpdateDamage();
        CurrentJackpots++;
        RandomizeNextReward();
    }

    private void UpdateDamage() => DamageRequiredToTrigger = DamageRequiredToTriggerAtRoomStart =
        (S.PlayerModel.CoreGameModel?.BaseDamage ?? 0).ApplyPercentage(DamageRequiredMultiplier);
}

/// <summary>Now and then finds coins.</summary>
public sealed class LuckyCatchModel
{
    [JsonConstructor]
    public LuckyCatchModel() { }

    public LuckyCatchModel(int chance, int minCoins, int maxCoins, int catchesPerRun)
    {
        LuckyCatchChance = chance;
        MinCoins = minCoins;
        MaxCoins = maxCoins;
        MaxCatchesPerRun = catchesPerRun;
    }

    /// <summary>Waits to be added to the room's rewards.</summary>
    public RewardItemModel? CurrentReward { get; set; }

    public int LuckyCatchChance { get; set; }

    public int CurrentCatchCount { get; set; }

    public int MaxCatchesPerRun { get; set; }

    public int MinCoins { get; set; }

    public int MaxCoins { get; set; }

    /// <summary>The last roll found something.</summary>
    [JsonIgnore] public bool IsLuckyCatchReward { get; private set; }

    [JsonIgnore] public bool CanRollLuckyCatch => CurrentCatchCount < MaxCatchesPerRun && MaxCoins > 0;

    public void RollForLuckyCatch()
    {
        CurrentReward = null;
        IsLuckyCatchReward = CanRollLuckyCatch && Rng.Range(0, 10000) < LuckyCatchChance;
        if (!IsLuckyCatchReward)
            return;

        CurrentCatchCount++;
        CurrentReward = new RewardItemModel(nameof(CurrencyType.Soft), -1, Rng.Range(MinCoins, MaxCoins + 1));
    }

    public void SetRewardClaimed() => CurrentReward = null;
}

/// <summary>Now and then a room gives much more player experience.</summary>
public sealed class PerkLevelUpModel
{
    [JsonConstructor]
    public PerkLevelUpModel() { }

    /// <param name="perkStats">The chance, and the most successes of a run.</param>
    public PerkLevelUpModel(List<int> perkStats) => (LevelUpTriggerPercent, LevelUpTriggerCap) = (perkStats[0], perkStats[1]);

    public int LevelUpTriggerPercent { get; set; }

    public int LevelUpTriggerCap { get; set; }

    public int LevelUpTriggerCount { get; set; }

    /// <summary>Until the hero has shown it.</summary>
    public bool IsLevelUpTriggered { get; set; }

    public bool Roll()
    {
        if (LevelUpTriggerCount >= LevelUpTriggerCap || Rng.Range(0, 10000) > LevelUpTriggerPercent)
            return false;

        IsLevelUpTriggered = true;
        LevelUpTriggerCount++;
        return true;
    }
}

/// <summary>Turns hits into coins.</summary>
public sealed class CashingInModel
{
    [JsonConstructor]
    public CashingInModel() { }

    /// <param name="perkStats">The chance, the most payouts of a run, and the least and greatest number of coins.</param>
    public CashingInModel(List<int> perkStats)
    {
        BaseChance = perkStats[0];
        HardCap = perkStats[1];
        MinCoins = perkStats[2];
        MaxCoins = perkStats[3];
    }

    public RewardItemModel? CurrentReward { get; set; }

    public int CurrentCashIns { get; set; }

    public int BaseChance { get; set; }

    public int HardCap { get; set; }

    public int MinCoins { get; set; }

    public int MaxCoins { get; set; }

    [JsonIgnore] public bool CanCashIn => CurrentCashIns < HardCap && MaxCoins > 0;

    public void InitCoinRewards(int minCoins, int maxCoins) => (MinCoins, MaxCoins) = (minCoins, maxCoins);

    public void RandomizeNextReward()
    {
        if (CanCashIn)
            CurrentReward = new RewardItemModel(nameof(CurrencyType.Soft), -1, Rng.Range(MinCoins, MaxCoins + 1));
    }

    /// <summary>Adds the coins to the room's rewards and gets the next ready.</summary>
    public void CollectReward()
    {
        if (CurrentReward is { } coins)
            S.PlayerModel.CoreGameModel?.AddFind(coins, combineSameRewards: true);
        CurrentReward = null;
        CurrentCashIns++;
        RandomizeNextReward();
    }
}
