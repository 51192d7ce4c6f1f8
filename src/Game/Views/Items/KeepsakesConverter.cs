using Drovane.Model;

namespace Drovane.Views;

/// <summary>How keepsakes and their fragments are called and shown.</summary>
public static class KeepsakesConverter
{
    [Converter] public static string GetName(string id) => Texts.Get("Core.Keepsakes.Name." + id);

    [Converter] public static string GetSetName(string id) => Texts.Get("Core.KeepsakeSet.Name." + id);

    [Converter] public static string GetDescription(string id) => Texts.Get("Core.Keepsakes.Description." + id);

    [Converter] public static string GetFragmentName(string keepsakeId) => Texts.Get("Keepsakes.Fragment{Name}", GetName(keepsakeId));

    public static string GetFragmentName(CurrencyType fragment) => GetFragmentName(fragment.ToString().Replace("Fragment", ""));

    [Converter]
    public static string GetFragmentTooltip(string keepsakeId) => Texts.Get("Keepsakes.Fragment.Tooltip{Name}", GetName(keepsakeId));

    public static string GetRandomShardTooltip(int rarity) =>
        Texts.Get("Tooltip.Keepsakes.Fragment.Random{Rarity}", RarityConverters.GetColoredRarityText(rarity));

    [Converter]
    public static Sprite? GetFragmentIcon(string fragmentId) =>
        AssetRepositoryConverters.GetIcon(fragmentId is "KeepsakeFragment" or "KeepsakeFragmentRarity" ? "Icon_Fragment_Random"
            : fragmentId);

    [Converter] public static Sprite? GetPedestalRarityIcon(int rarity) => AssetRepositoryConverters.Find("KeepsakePedestal" + rarity);
}
