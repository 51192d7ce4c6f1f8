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
