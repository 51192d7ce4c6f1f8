using Drovane.Model.LiveOps;
using Drovane.Services;

namespace Drovane.Screens.Shop;

/// <summary>The new banners, all in one popup.</summary>
public sealed class ShopOfferBannerMultipleView : ViewBase<ShopOfferBannerMultipleViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        S.ModelCommandManager.Execute(new ShopBannerMultipleOpenCommand());
        foreach (var entry in Context!.ViewModels)
            FeatureEngagement.View("main_menu_view", FeatureEngagement.Category.Offer, entry.ShopItemModel.Id, isForced: true);
    }
}
