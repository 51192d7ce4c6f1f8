namespace Drovane.Screens.Shop;

/// <summary>Items that raise a hero or a piece of equipment say so in their ids.</summary>
internal static class ShopLevelUpgrades
{
    private static readonly (string Part, int From, int To)[] Levels =
    [
        ("ItemAdv3", 40, 50), ("ItemAdv4", 50, 60), ("Adv1", 5, 20), ("Adv2", 20, 35), ("Adv3", 40, 55), ("Adv4", 60, 70),
    ];

    public static string? Describe(string itemId)
    {
        foreach (var (part, from, to) in Levels)
            if (itemId.Contains(part))
                return Texts.Get("Popup.Shop.LevelUpgrade{From}{To}", from, to);

        return null;
    }
}
