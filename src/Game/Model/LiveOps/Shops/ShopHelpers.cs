using Drovane.Data;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

public static class ShopHelpers
{
    /// <summary>What the player has the money for in the shop of an event.</summary>
    public static int GetNumberShopItemsYouCanAfford(string? shopId)
    {
        var gameData = S.GameData;
        var player = S.PlayerModel;
        return string.IsNullOrEmpty(shopId) ? 0 : player.ShopModel.ShopItemModels.Items.Count(item => item.ShopItemData is { } row
            && gameData.GetShopCategory(row.ShopCategoryId)?.ShopType == shopId && item.CanShow() && item.NumberAvailableToPurchase != 0
            && player.CurrencyInventory.GetAmount(row.CurrencyType) >= row.Price);
    }

    /// <summary>Crates after which a skin comes as a gift; -1 when there is no telling.</summary>
    public static int GetNumberOfSkinsToBuyToGetBonus(List<GachaBoxData>? gachaBoxDatas) =>
        S.GameData.GetConfig("SkinCrate.NumToGetBonus", -1) is not -1 and var number ? number : gachaBoxDatas?.Count ?? -1;
}

/// <summary>Rewards for pulling often, given in turn.</summary>
public static class PityPullRewardHelper
{
    /// <summary>The reward of this turn, and the number of the next.</summary>
    public static (string Reward, int NextIndex) GetReward(string rewardList, int pullIndex)
    {
        var rewards = rewardList.Split(';');
        var index = Math.Clamp(pullIndex, 0, rewards.Length - 1);
        return (rewards[index], (index + 1) % rewards.Length);
    }

    /// <summary>One of each, for a list to show. Null when the reward is always the same.</summary>
    public static RewardListModel? GetRewards(string rewardList) =>
        rewardList.Contains(';') ? S.PlayerModel.GachaModel.GetGachaRewards(rewardList) : null;
}
