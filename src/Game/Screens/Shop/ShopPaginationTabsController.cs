namespace Drovane.Screens.Shop;

/// <summary>The pages of a long category. It opens on the page of the last item that can be bought.</summary>
public sealed class ShopPaginationTabsController
{
    public const int PageSize = 10;

    private bool _selectLastBuyableOnNextSetup = true;
    private Action? _tabChanged;

    public List<ShopPage> Pages { get; } = [];

    public int TabIndex { get; private set; }

    public static bool ShowPaginationTabs(string? id) => id == ShopCategoryViewModel.WorldOffers;

    public bool CanShowItem(int index) => index / PageSize == TabIndex;

    public void SetupTabChangedHandler(Action handler) => _tabChanged = handler;

    /// <param name="count">The items of all pages.</param>
    /// <param name="lastBuyable">Its index; -1 for none.</param>
    public void Setup(int count, int lastBuyable)
    {
        var lastPage = Math.Max(0, count - 1) / PageSize;
        if (_selectLastBuyableOnNextSetup)
            TabIndex = lastBuyable >= 0 ? lastBuyable / PageSize : lastPage;
        _selectLastBuyableOnNextSetup = false;
        TabIndex = Math.Min(TabIndex, lastPage);

        Pages.Clear();
        for (var page = 0; page * PageSize < count; page++)
            Pages.Add(new(this, page, Math.Min(count, (page + 1) * PageSize)));
    }

    public void SetTabIndex(int page)
    {
        TabIndex = page;
        _tabChanged?.Invoke();
    }
}

public sealed record ShopPage(ShopPaginationTabsController Controller, int Index, int LastItem)
{
    /// <summary>The items on it, such as 1–10.</summary>
    public string Range => $"{Index * ShopPaginationTabsController.PageSize + 1}–{LastItem}";

    public bool IsSelected => Controller.TabIndex == Index;

    public void Select() => Controller.SetTabIndex(Index);
}
