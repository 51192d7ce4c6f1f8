namespace Drovane.Screens.Shop;

/// <summary>A block of cards in a shop.</summary>
public sealed class ShopCategoryView : ViewBase<ShopCategoryViewModel>
{
    public void OnRefreshDue() => GetAbove<ShopPageView>()?.Context?.Restock();
}
