using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A reward line the player bought for one group of levels.</summary>
public sealed class PaidTier
{
    [JsonProperty("levelGroup")] public int LevelGroup { get; set; }

    [JsonProperty("tier")] public int Tier { get; set; }
}

/// <summary>Rewards along the player's levels: one free line and three that are bought for each group of levels.</summary>
public sealed partial class PlayerProgressionLevelRewardsModel
{
    /// <summary>By tier, the levels whose reward was collected.</summary>
    [JsonProperty("CO")] public Dictionary<int, List<int>> Collected { get; set; } = [];

    [JsonProperty("PA")] public List<PaidTier> PaidTiers { get; set; } = [];

    [JsonProperty("SRD")] public bool ShowRedDotInMainMenu { get; set; }

    private static readonly int[] HighestLevelOfGroups = [20, 40, 60, 80, 90, 100];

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

    /// <summary>Groups that the rewards in the game data reach.</summary>
    public static int GetNumberOfLevelGroups()
    {
        var highest = S.GameDataLoader.GameData.ProgressionLevelRewards.Select(row => row.PlayerLevel).DefaultIfEmpty().Max();
        return highest == 0 ? 0 : Math.Min(HighestLevelOfGroups.Count(level => level < highest) + 1, HighestLevelOfGroups.Length);
    }

    /// <summary>The store price of a line of rewards in a group of levels.</summary>
    public static decimal GetPrice(int levelGroup, int tier)
    {
        if (levelGroup < 0 || levelGroup >= DefaultPrices.Length || tier < 0 || tier >= DefaultPrices[0].Length)
            (levelGroup, tier) = (3, 3);
        return S.GameDataLoader.GameData.GetConfig(
            $"PlayerProgressionRewards.Price.LevelGroup{levelGroup}_Tier{tier}", DefaultPrices[levelGroup][tier]);
    }
}
