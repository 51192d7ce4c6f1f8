using Drovane.Screens.Buying;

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
    private void OnShopRefresh() => NotificationViewHelpers.OpenGeneric("Popup.Shop.Refresh.Title", "Popup.Shop.Refresh.Text",
            picture: "Large/Trolley")
        ?.AddCloseListeners(Context!.ShopViewModel.Restock);

    private void OnShopEnded()
    {
        S.ViewManager.ForceClose<ConfirmPurchaseView>();
        Context?.ShopViewModel.View?.Close();
    }
}
