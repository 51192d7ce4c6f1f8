using Drovane.Screens.TopBar;
using Drovane.Services;

namespace Drovane.Screens.Offers;

/// <summary>The screen of a timed offer. It reports each of its products as seen once a visit.</summary>
public abstract class OfferView<TModel> : ViewBase<TModel> where TModel : OfferViewModel
{
    private readonly HashSet<string> _impressedOfferKeys = [];

    public override bool NeedInitTopMenuBar => ViewType != ViewType.Popup;

    public override void OnOpen()
    {
        base.OnOpen();
        _impressedOfferKeys.Clear();
        FireOfferImpressions();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        if (IsOpen && !IsOpening)
            FireOfferImpressions();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => (model.ShowTitle, model.ShowEnergyBar) = (false, false);

    private void FireOfferImpressions()
    {
        if (Context is not { } model)
            return;

        foreach (var offer in model.VisibleOffers.Where(offer => _impressedOfferKeys.Add(offer.ProductId)))
            FeatureEngagement.View(offer.Source, FeatureEngagement.Category.Offer, offer.ProductId, model.IsAutoOpened, model.RunStartTime);
    }
}
