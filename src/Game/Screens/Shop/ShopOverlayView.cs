using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Screens.Buying;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Rewards;
using Drovane.Screens.TopBar;
using Drovane.Services;

namespace Drovane.Screens.Shop;

/// <summary>Stands in the top bar's place for a title, and acts when the shop's time is up.</summary>
public sealed class ShopOverlayView : ViewBase<ShopOverlayViewModel>
{
    public void OnTimeUp()
    {
        if (Context is { RefreshShop: true })
            OnShopRefresh();
        else
            OnShopEnded();
    }

    // However the notice is closed, the old shelves are gone.
    private void OnShopRefresh() => NotificationViewHelpers.OpenGeneric("Popup.Shop.Refresh.Title", "Popup.Shop.Refresh.Text")
        ?.AddCloseListeners(Context!.ShopViewModel.Restock);

    private void OnShopEnded()
    {
        S.ViewManager.ForceClose<ConfirmPurchaseView>();
        Context?.ShopViewModel.View?.Close();
    }
}
