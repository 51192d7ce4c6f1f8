using Drovane.Model.Features;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Offers;

/// <summary>The way to the offer of two parcels for the price of one.</summary>
public static class OnePlusOneOfferHelpers
{
    public const string AnalyticsView = "one_plus_one_view";

    public static OnePlusOneOfferModel Model => S.PlayerModel.LiveOpsModel.OnePlusOneOfferModel;

    public static bool IsRunning() => FeatureSwitch.IsUnlocked("OnePlusOne") && Model.IsRunning();

    public static void Open(string origin)
    {
        if (!Model.IsRunning())
        {
            S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Popup.Calendar.OfferEnded"), Ui.Selected);
            return;
        }

        S.ViewManager.Open<OnePlusOneOfferView>(new OnePlusOneOfferViewModel(origin));
        S.ModelCommandManager.Execute(new OpenOnePlusOneOfferCommand());
    }
}
