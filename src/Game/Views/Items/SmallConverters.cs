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
    [Converter] public static Sprite? GetFullPiggySprite(int tier) => Find($"PiggyBanks_FullExtras[PiggyBanks_Full_{tier}]");

    [Converter] public static Sprite? GetPiggyRewardSprite(string rewardType) => Find($"PiggyBanks_FullExtras[PiggyBanks_Reward_{rewardType}]");
}
