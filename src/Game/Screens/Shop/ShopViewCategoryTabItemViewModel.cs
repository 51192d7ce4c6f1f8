using Drovane.Data;

namespace Drovane.Screens.Shop;

/// <summary>A tag of the shop, with a dot while something behind it is free.</summary>
public sealed class ShopViewCategoryTabItemViewModel(ShopViewModel shop, ShopCategoryData row) : ViewModelBase
{
    private const float NotificationHideDelay = 0.5f;

    private bool _isHiding;

    public string CategoryId => row.Id;

    /// <summary>A category without a tab is a tab of its own.</summary>
    public string MenuTabId => row.MenuTabId != "" ? row.MenuTabId : row.Id;

    public string MarkerId => CategoryId + row.MenuTabId;

    public string Name { get; } = Texts.Get(row.MenuTabName != "" ? row.MenuTabName : row.Name);

    public Sprite? MenuTabIcon { get; } = AssetRepositoryConverters.GetIcon(row.MenuTabIcon);

    public int NotificationNumber { get; private set; }

    public bool ShowShopNotification { get; private set; }

    public void OnClick() => shop.SelectTab(this);

    public override void Update()
    {
        NotificationNumber = S.PlayerModel.ShopModel.GetNumberFreeItems(MenuTabId);
        if (NotificationNumber > 0)
            ShowShopNotification = true;
        else if (ShowShopNotification && !_isHiding)
            HideSoonAsync().WrapErrors();
    }

    // The player should still see which dot led here.
    private async Task HideSoonAsync()
    {
        _isHiding = true;
        await Wait.Real(NotificationHideDelay);
        _isHiding = false;
        ShowShopNotification = NotificationNumber > 0;
        if (shop.View is { IsOpen: true } view)
            view.UpdateBindings();
    }
}
