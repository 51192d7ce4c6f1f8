using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;

namespace Drovane.Screens.Rewards;

/// <summary>What follows the rewards screen: the reward for pulling often, and the skins whose shards are complete.</summary>
internal static class RewardsAftermath
{
    public static async Task RunAsync(ShopItemModel? pityItem)
    {
        // What has been won since then is about to open the screen again, and comes first.
        if (Maybe.PlayerModel?.GachaModel.LastGachaResult is not null)
            await Wait.EndOfFrame;
        // So may whoever waited for the screen.
        await OpenRewardsViewHelper.WaitForRewardViewToCloseAsync();
        if (S.ReloadManager is { IsReloading: true } || ClaimPityReward(pityItem))
            return;

        while (Maybe.PlayerModel?.SkinsModel.GetNextUnlockableSkin() is { } skin
            && S.ModelCommandManager.Execute(new UnlockSkinCommand(skin.Owner, skin.Id)) == ModelCommandErrorType.Ok)
        {
            if (ScreenLinks.Current.ShowUnlockedSkin?.Invoke(skin.Owner, skin.Id) is { } popup)
                await popup.WaitForPopupToCloseAsync();
        }
    }

    // Whether the screen opened for it. The skins then follow that one.
    private static bool ClaimPityReward(ShopItemModel? item)
    {
        if (item?.ShopItemData is not { } row || item.NumberPityPulls < row.PityPerPullNumPulls
            || S.ModelCommandManager.Execute(new ClaimShopItemPityPullRewardCommand(item.Id), isCritical: true) != ModelCommandErrorType.Ok
            || OpenRewardsViewHelper.ShowRewards() is not { Context: { } model } view)
            return false;

        model.YouGotTitle = Texts.Get("Popup.Rewards.PityPull{ShopItemName}{Open}", ShopConverters.GetShopName(row),
            row.PityPerPullNumPulls);
        view.UpdateBindings();
        return true;
    }
}
