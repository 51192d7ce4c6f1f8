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

/// <summary>Any shop: the main one, the offers, and those of the tower, the arena and the events.</summary>
public sealed class ShopView : ShopPageView
{
    [Authored("The tags.", Required = true)] public Tabs? CategoriesTabs { get; init; }

    /// <summary>Brings a category of the open shop before the player's eyes.</summary>
    public void TurnTo(string categoryId)
    {
        Context!.SetupInitialTab(categoryId);
        ShowInitialTab();
        SelectCategoryNoSideTabs(categoryId);
    }

    public void ShowInitialTab()
    {
        if (Context is { ShowSideTabs: true })
            CategoriesTabs!.SelectTab(Context.InitialTab);
    }
}
