using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A reward line the player bought for one group of levels.</summary>
public sealed class PaidTier
{
    [JsonProperty("levelGroup")] public int LevelGroup { get; set; }

    [JsonProperty("tier")] public int Tier { get; set; }
}

/// <summary>Rewards along the player's levels: one free line and three that are bought for each group of levels.</summary>
public sealed class PlayerProgressionLevelRewardsModel
{
    public const int NumberTiers = 4;

    private static readonly int[] HighestLevelOfGroups = [20, 40, 60, 80, 90, 100];

    /// <summary>By tier, the levels whose reward was collected.</summary>
    [JsonProperty("CO")] public Dictionary<int, List<int>> Collected { get; set; } = [];

    [JsonProperty("PA")] public List<PaidTier> PaidTiers { get; set; } = [];

    /// <summary>Shows the mark in the menu whatever can be collected.</summary>
    [JsonProperty("SRD")] public bool ShowRedDotInMainMenu { get; set; }

    public static int MaxNumberOfLevelGroups => HighestLevelOfGroups.Length;

    [JsonIgnore] public bool HasCollectedAtLeastOne => Collected.Count > 0;

    private static List<ProgressionRewardData> Rows => S.GameData.ProgressionLevelRewards;

    /// <summary>Levels above the last group count to it.</summary>
    public static int GetLevelGroupForLevel(int level) =>
        Math.Min(HighestLevelOfGroups.Count(highest => highest < level), HighestLevelOfGroups.Length - 1);

    /// <summary>The first level of the group, and the last.</summary>
    public static int GetHighAndLow(int tabIndex, out int high)
    {
        var group = Math.Clamp(tabIndex, 0, HighestLevelOfGroups.Length - 1);
        high = HighestLevelOfGroups[group];
        return group == 0 ? 1 : HighestLevelOfGroups[group - 1] + 1;
    }

    /// <summary>Groups that the rewards in the game data reach.</summary>
    public static int GetNumberOfLevelGroups() => Rows.Count == 0 ? 0 : GetLevelGroupForLevel(Rows.Max(row => row.PlayerLevel)) + 1;

    /// <summary>The first line is free.</summary>
    public bool HasPaid(int levelGroup, int tier) =>
        tier == 0 || PaidTiers.Exists(paid => paid.LevelGroup == levelGroup && paid.Tier == tier);

    public void AddPaidTier(int levelGroup, int tier)
    {
        if (!HasPaid(levelGroup, tier))
            PaidTiers.Add(new PaidTier { LevelGroup = levelGroup, Tier = tier });
    }

    public bool HasCollected(int tier, int playerLevel) => Collected.GetValueOrDefault(tier)?.Contains(playerLevel) ?? false;

    public void Collect(int tier, int playerLevel)
    {
        if (!Collected.TryGetValue(tier, out var levels))
            Collected[tier] = levels = [];
        levels.Add(playerLevel);
    }

    public static bool HasReachedLevel(int playerLevel) => S.PlayerModel.PlayerLevelModel.Level >= playerLevel;

    public bool CanCollect(int tier, int playerLevel) =>
        HasPaid(GetLevelGroupForLevel(playerLevel), tier) && !HasCollected(tier, playerLevel) && HasReachedLevel(playerLevel);

    public bool CanCollectAnyRewardInLevelGroup(int levelGroup) =>
        Rows.Exists(row => GetLevelGroupForLevel(row.PlayerLevel) == levelGroup && CanCollectAny(row));

    /// <summary>The mark in the menu.</summary>
    public bool ShowNotification() => ShowRedDotInMainMenu || Rows.Exists(CanCollectAny);

    // A line may have nothing to give at this level.
    private bool CanCollectAny(ProgressionRewardData row) => Enumerable.Range(0, Math.Min(row.Tiers.Count, NumberTiers))
        .Any(tier => row.Tiers[tier] != "" && CanCollect(tier, row.PlayerLevel));

    // What the paid lines are called in the store, and what they cost there.

    // By group of levels, then by line.
    private static readonly decimal[][] DefaultPrices =
    [
        [0, 6.99m, 14.99m, 29.99m],
        [0, 9.99m, 19.99m, 29.99m],
        [0, 14.99m, 29.99m, 49.99m],
        [0, 14.99m, 29.99m, 49.99m],
        [0, 24.99m, 49.99m, 99.99m],
        [0, 24.99m, 49.99m, 99.99m],
    ];

    public static decimal GetPrice(int levelGroup, int tier)
    {
        if (!Exists(levelGroup, tier))
            (levelGroup, tier) = (3, 3);
        return S.GameData.GetConfig(
            $"PlayerProgressionRewards.Price.LevelGroup{levelGroup}_Tier{tier}", DefaultPrices[levelGroup][tier]);
    }

    /// <summary>Null for the free line, and for one that doesn't exist.</summary>
    public static string? GetStoreProductId(int levelGroup, int tier) => tier == 0 || !Exists(levelGroup, tier) ? null
        : S.GameData.GetConfig($"PlayerProgressionRewards.Product.LevelGroup{levelGroup}.Tier{tier}",
            $"player_progression_tier_{levelGroup}_{tier}");

    private static bool Exists(int levelGroup, int tier) =>
        levelGroup >= 0 && levelGroup < DefaultPrices.Length && tier is >= 0 and < NumberTiers;
}
