using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Pulls counted on each banner, by its main prize, so that a returning banner goes on where it stopped.</summary>
public sealed class BannersModel
{
    private const string Category = "Banner";

    [JsonProperty("BPP")] public Dictionary<string, int> BannerPityPulls { get; set; } = [];

    /// <summary>0 for everything that is no banner.</summary>
    public static int GetCurrentPityPull(ShopItemData? shopItemData) => shopItemData?.ShopCategoryId == Category
        ? S.PlayerModel.BannersModel.BannerPityPulls.GetValueOrDefault(GetMainItem(shopItemData.Id) ?? "")
        : 0;

    public void SaveNumberPityPulls(ShopItemData shopItemData, int newTotalPity)
    {
        if (shopItemData.ShopCategoryId == Category
            && GetMainItem(shopItemData.Parent != "" ? shopItemData.Parent : shopItemData.Id) is { Length: > 0 } prize)
            BannerPityPulls[prize] = newTotalPity;
    }

    private static string? GetMainItem(string bannerId) => S.GameData.Banners.Find(row => row.Id == bannerId)?.MainItem;
}
