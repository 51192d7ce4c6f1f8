namespace Drovane.Model.Progression;

// What the paid lines are called in the store, and what they cost there.
public sealed partial class PlayerProgressionLevelRewardsModel
{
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
