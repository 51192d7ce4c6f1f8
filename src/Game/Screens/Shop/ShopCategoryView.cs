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

/// <summary>A block of cards in a shop.</summary>
public sealed class ShopCategoryView : ViewBase<ShopCategoryViewModel>
{
    public void OnRefreshDue() => GetAbove<ShopPageView>()?.Context?.Restock();
}
