using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Pulls counted on each banner, by its main prize, so that a returning banner goes on where it stopped.</summary>
public sealed partial class BannersModel
{
    [JsonProperty("BPP")] public Dictionary<string, int> BannerPityPulls { get; set; } = [];

    /// <summary>0 for everything that is no banner.</summary>
    public static int GetCurrentPityPull(ShopItemData? shopItemData)
    {
        if (shopItemData?.ShopCategoryId != "Banner")
            return 0;

        var banner = S.GameDataLoader.GameData.Banners.Find(row => row.Id == shopItemData.Id);
        return banner is null ? 0 : S.PlayerModel.BannersModel.BannerPityPulls.GetValueOrDefault(banner.MainItem);
    }
}
