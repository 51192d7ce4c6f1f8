using static Drovane.Views.AssetRepositoryConverters;

namespace Drovane.Views;

public static class UpgradesConverter
{
    [Converter] public static string GetName(string id) => Texts.Get("Popup.Upgrades.Name." + id);

    [Converter] public static Sprite? GetIcon(string id) => Find("Upgrade" + id);
}

public static class AdBoostsConverters
{
    [Converter] public static Sprite? GetIcon(string id) => Find("AdBoost" + id);
}

public static class PiggyBankConverters
{
    [Converter] public static Sprite? GetFullPiggySprite(int tier) => Find(tier == 0 ? "Glyphs/CupOfCoins" : "Glyphs/PotOfCoins");

    [Converter] public static Sprite? GetPiggyRewardSprite(string rewardType) => Find("Icon_" + rewardType);
}
