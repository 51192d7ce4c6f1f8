using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.Shop;

/// <summary>A popup about one item of the shop. It closes when there is nothing left to buy.</summary>
public abstract class ShopOfferPopup : ViewBase<ShopOfferViewModel>
{
    protected ShopItemViewModel Card => Context!.ShopItemViewModel;

    public override void OnOpen()
    {
        base.OnOpen();
        if (!ReportOpening(Context!.Origin == ShopOfferHelpers.AutoPopup, Card))
            Close();
    }

    public override void OnFocus(IViewBase closedView)
    {
        base.OnFocus(closedView);
        if (closedView is OpenRewardsView && !IsClosing && IsOver)
            Close();
    }

    public virtual void OnPurchaseSuccessCallback() => ShopItemView.AfterPurchase(Card, viaAdButton: false, isClaim: false);

    protected bool IsOver => !Card.ShopItemModel.CanShow() || (Card.SoldOut && !Card.CanGetFreeBonus);

    /// <summary>False, with nothing reported, while rewards are being shown: no offer may cover those.</summary>
    internal static bool ReportOpening(bool isForced, params IEnumerable<ShopItemViewModel> cards)
    {
        if (FeatureSwitch.IsEnabled("ForceCloseOfferIfRewardsViewOpen") && S.ViewManager.IsOpen<OpenRewardsView>())
            return false;

        foreach (var card in cards)
            FeatureEngagement.View("main_menu_view", FeatureEngagement.Category.Offer, card.Row.Id, isForced);
        return true;
    }
}

/// <summary>A bundle. Bought for the last time, it leaves before its rewards are shown.</summary>
public abstract class ShopBundlePopup : ShopOfferPopup
{
    public override void OnPurchaseSuccessCallback()
    {
        base.OnPurchaseSuccessCallback();
        if (IsOver)
            Close();
    }
}

public sealed class ShopOfferView : ShopBundlePopup;

/// <summary>A bundle with a hero in it.</summary>
public sealed class ShopOfferStarterView : ShopBundlePopup;

/// <summary>What is earned at the riddle board.</summary>
public sealed class ShopOfferOfferwallView : ShopBundlePopup;

public sealed class ShopOfferBannerView : ShopOfferPopup;

/// <summary>A banner with several prizes.</summary>
public sealed class ShopOfferBannerHolidayView : ShopOfferPopup;

public sealed class ShopOfferGetLockedSkinAsBonusView : ShopOfferPopup;

/// <summary>Leaves at once when the player has every skin of the crate.</summary>
public sealed class ShopOfferGetAllToGetBonusView : ShopOfferPopup
{
    public override void OnOpen()
    {
        base.OnOpen();
        var skins = S.GameData.GetGachaBox(Card.Row.Box)
            .Concat(S.GameData.GetGachaBox(Card.Row.Box + ShopGetAllToGetBonusGetBonusCommand.BonusGachaBoxSuffix));
        if (!FeatureSwitch.IsEnabled("GetAllToGetBonusCloseIfAllCollected")
            || !skins.All(static row => S.PlayerModel.SkinsModel.OwnSkin(row.Item)))
            return;

        S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Popup.Shop.Item.AlreadyPurchased"), Ui.Selected);
        Close();
    }
}
