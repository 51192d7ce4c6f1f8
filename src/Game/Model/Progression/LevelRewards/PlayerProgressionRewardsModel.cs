using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The earlier reward track, whose paid lines cover all levels. What was bought on it still counts.</summary>
public sealed class PlayerProgressionRewardsModel
{
    public const int NumberTiers = 6;

    /// <summary>By tier, the levels whose reward was collected.</summary>
    [JsonProperty("C")] public Dictionary<int, List<int>> Collected { get; set; } = [];

    [JsonProperty("P")] public List<int> PaidTiers { get; set; } = [];

    [JsonProperty("SRD")] public bool ShowRedDotInMainMenu { get; set; }

    /// <summary>The first line is free.</summary>
    public bool HasPaid(int tier) => tier == 0 || PaidTiers.Contains(tier);

    public void AddPaidTier(int tier)
    {
        if (!HasPaid(tier))
            PaidTiers.Add(tier);
    }

    public bool HasCollected(int tier, int playerLevel) => Collected.GetValueOrDefault(tier)?.Contains(playerLevel) ?? false;

    public void Collect(int tier, int playerLevel)
    {
        if (!Collected.TryGetValue(tier, out var levels))
            Collected[tier] = levels = [];
        levels.Add(playerLevel);
    }

    public bool CanCollect(int tier, int playerLevel) =>
        HasPaid(tier) && !HasCollected(tier, playerLevel) && PlayerProgressionLevelRewardsModel.HasReachedLevel(playerLevel);

    public bool ShowNotification() => ShowRedDotInMainMenu || S.GameData.ProgressionRewards.Exists(row =>
        Enumerable.Range(0, NumberTiers).Any(tier => CanCollect(tier, row.PlayerLevel)));

    public static decimal GetPrice(int tier) => tier switch
    {
        0 => 0,
        1 => GetPrice(1, 6.99m),
        2 => GetPrice(2, 19.99m),
        3 => GetPrice(3, 49.99m),
        4 => GetPrice(4, 99.99m),
        _ => GetPrice(5, 99.99m),
    };

    /// <summary>Null for the free line.</summary>
    public static string? GetStoreProductId(int tier) => tier == 0 ? null : S.GameData.GetConfig(
        $"PlayerProgressionRewards.Product.Tier{Math.Min(tier, NumberTiers - 1)}",
            $"player_progression_tier{Math.Min(tier, NumberTiers - 1)}");

    private static decimal GetPrice(int tier, decimal defaultPrice) =>
        S.GameData.GetConfig($"PlayerProgressionRewards.Price.Tier{tier}", defaultPrice);
}
