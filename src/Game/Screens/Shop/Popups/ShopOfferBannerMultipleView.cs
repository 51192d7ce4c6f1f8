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
