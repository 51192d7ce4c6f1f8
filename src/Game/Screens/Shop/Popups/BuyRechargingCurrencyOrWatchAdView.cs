using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Shop;

public sealed class BuyRechargingCurrencyOrWatchAdView : ViewBase<BuyRechargingCurrencyOrWatchAdViewModel>
{
    public void OnPurchaseSuccessCallback() => OpenRewardsViewHelper.ShowRewards(true, Ui.Selected ?? this, showIndividualRewards: true);

    public void OnAdWatched()
    {
        ForceClose();
        if (S.ModelCommandManager.Execute(new WatchAdForRechargingCurrencyCommand(Context!.CurrencyType)) == ModelCommandErrorType.Ok)
            OnPurchaseSuccessCallback();
    }
}
