using Drovane.Model.LiveOps;

namespace Drovane.Screens.Shop;

/// <summary>The two daily cards side by side.</summary>
public sealed class ShopOfferDailyCardsView : ViewBase<ShopOfferDailyCardsViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        if (!ShopOfferPopup.ReportOpening(Context!.Origin == ShopOfferHelpers.AutoPopup, Context.Offers))
            Close();
    }
}

public sealed class ShopOfferDailyCardsViewModel(string? origin = null) : ViewModelBase
{
    private static readonly string[] Ids = ["DailyCard", "SuperDailyCard"];

    public string Origin { get; } = origin ?? ShopOfferViewModel.UsualOrigin;

    public List<ShopItemViewModel> Offers { get; } =
    [
        .. Ids.Select(static id => S.PlayerModel.ShopModel.ShopItemModels.Get(id)).OfType<ShopItemModel>()
            .Select(static item => new ShopItemViewModel(item, "MainMenu") { TrackOfferBuy = true }),
    ];
}
