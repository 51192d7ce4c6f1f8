using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The earlier reward track, whose paid lines cover all levels. What was bought on it still counts.</summary>
public sealed partial class PlayerProgressionRewardsModel
{
    /// <summary>By tier, the levels whose reward was collected.</summary>
    [JsonProperty("C")] public Dictionary<int, List<int>> Collected { get; set; } = [];

    [JsonProperty("P")] public List<int> PaidTiers { get; set; } = [];

    [JsonProperty("SRD")] public bool ShowRedDotInMainMenu { get; set; }

    /// <summary>The first line is free.</summary>
    public bool HasPaid(int tier) => tier == 0 || PaidTiers.Contains(tier);

    public bool HasCollected(int tier, int playerLevel) => Collected.GetValueOrDefault(tier)?.Contains(playerLevel) ?? false;

    public static decimal GetPrice(int tier) => tier switch
    {
        0 => 0,
        1 => GetPrice(1, 6.99m),
        2 => GetPrice(2, 19.99m),
        3 => GetPrice(3, 49.99m),
        4 => GetPrice(4, 99.99m),
        _ => GetPrice(5, 99.99m),
    };

    private static decimal GetPrice(int tier, decimal defaultPrice) =>
        S.GameDataLoader.GameData.GetConfig($"PlayerProgressionRewards.Price.Tier{tier}", defaultPrice);
}
