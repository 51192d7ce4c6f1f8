using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Screens.Offers;

namespace Drovane.Screens.Shop;

/// <summary>One block of a shop: a heading and the cards that can be shown now.</summary>
public sealed class ShopCategoryViewModel : ViewModelBase, IPatternedItem
{
    public const string WorldOffers = "WorldOffers";

    private readonly string _origin;
    private readonly ShopPaginationTabsController? _pages;
    private Func<long>? _headerTimerTimeLeft;

    public ShopCategoryViewModel(ShopCategoryData row, string origin, bool showSideTabs, ShopPaginationTabsController? pages = null)
    {
        ShopCategoryData = row;
        _origin = origin;
        _pages = ShopPaginationTabsController.ShowPaginationTabs(row.MenuTabId) ? pages : null;
        _pages?.SetupTabChangedHandler(OnPageChanged);
        InitItems();

        ShowHeader = !showSideTabs && row.Name != "";
        if (ShowHeader && row.ShopType.Contains("Gambit"))
            BonusText = Texts.Get("Popup.Shop.Category.BonusText.Gambit");
        else if (ShowHeader && row.ShopType.Contains("DamageShop"))
            BonusText = Texts.Get("Popup.Shop.Category.BonusText.DamageEvent");
    }

    public ShopCategoryViewModel(string categoryId, string origin, bool showSideTabs)
        : this(S.GameData.GetShopCategory(categoryId) ?? new() { Id = categoryId }, origin, showSideTabs) { }

    public ShopCategoryData ShopCategoryData { get; }

    public List<ShopItemViewModel> ShopItemViewModels { get; } = [];

    public string? OverrideTemplate => ShopCategoryData.Prefab;

    public int NumberRows => Math.Max(1, ShopCategoryData.NumberRows);

    public bool ShowHeader { get; }

    public string? Name => Texts.Find(ShopCategoryData.Name);

    public string? BonusText { get; private set; }

    /// <summary>What all of its cards would say alike.</summary>
    public string? SharedDesc { get; private set; }

    /// <summary>How long the first purchase still counts double.</summary>
    public long BonusTextAvailabilityTime { get; private set; }

    public string? HeaderTimerTextId { get; private set; }

    public long HeaderTimerTime => _headerTimerTimeLeft?.Invoke() ?? 0;

    /// <summary>Milliseconds until its shelves are restocked; 0 if they never are.</summary>
    public long RefreshTime => FirstTimedItem?.TimeLeft ?? 0;

    /// <summary>Lies in place of the cards while they are kept for others.</summary>
    public DovaroRivoviLockViewModel? Lock =>
        ShopCategoryData.Id == DovaroRivoviHelpers.OffersCategoryId && !DovaroRivoviHelpers.AreOffersUnlocked() ? field ??= new() : null;

    public bool IsWorldOffers => ShopCategoryData.Id == WorldOffers;

    public bool Show => ShopItemViewModels.Count > 0 || IsWorldOffers;

    internal ShopItemViewModel? FirstTimedItem => ShopItemViewModels.Find(static item => item.Row.HasAvailableDuration);

    public void SetHeaderTimer(Func<long> timeLeft, string textId)
    {
        _headerTimerTimeLeft = timeLeft;
        HeaderTimerTextId = textId;
    }

    public override void Update()
    {
        var until = ShopItemViewModels.Find(static item => item.ShowFirstPurchaseBonus)?.Row.FirstPurchaseDoubleReward;
        BonusText = until == "TRUE" ? Texts.Get("Popup.Shop.Category.FirstPurchase") : null;
        BonusTextAvailabilityTime = until is null or "TRUE" ? 0
            : Math.Max(0, ModelTimeHelpers.TimeLeftUntill(ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(until)));
        ShopItemViewModels.RemoveAll(static item => !item.ShopItemModel.CanShow());
        SharedDesc = ShopItemViewModels.Count > 1 && ShopItemViewModels.TrueForAll(item => item.Desc == ShopItemViewModels[0].Desc)
            ? ShopItemViewModels[0].Desc : null;
        ShopItemViewModels.ForEach(item => item.IsDescShared = SharedDesc is not null);
    }

    private void InitItems()
    {
        var shop = S.PlayerModel.ShopModel.ShopItemModels;
        var candidates = S.GameData.ShopItems.Where(row => row.ShopCategoryId == ShopCategoryData.Id && row.Parent == "")
            .Select(row => shop.Get(row.Id)).OfType<ShopItemModel>().ToList();
        _pages?.Setup(candidates.Count, candidates.FindLastIndex(static item => item.CanShow() && item.NumberAvailableToPurchase != 0));

        ShopItemViewModels.Clear();
        ShopItemViewModels.AddRange(candidates.Where((item, index) => _pages?.CanShowItem(index) != false && item.CanShow())
            .Select(item => new ShopItemViewModel(item, _origin)
            {
                TrackOfferImpression = ShopCategoryData.Tracked,
                TrackOfferBuy = ShopCategoryData.Tracked,
            }));
    }

    private void OnPageChanged()
    {
        InitItems();
        S.ViewManager.Get<ShopView>()?.RequestSnapToBeginning();
    }
}
