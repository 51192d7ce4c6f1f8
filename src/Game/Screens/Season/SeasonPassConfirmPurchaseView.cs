using Drovane.Model;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.Season;

/// <summary>Sells the two higher tracks.</summary>
public sealed class SeasonPassConfirmPurchaseView : ViewBase<SeasonPassConfirmPurchaseViewModel>
{
    private const string Source = "season_pass_view";
    private const string Normal = "battle_pass";
    private const string Super = "super_battle_pass";

    /// <summary>Nothing is sold of a season that is over.</summary>
    public static void Open(bool isAutoOpened = false)
    {
        if (S.PlayerModel.SeasonalPassModel.IsSeasonFinished())
            NotificationViewHelpers.OpenGeneric("Generic.SeasonalPass.Name", "Season.NotSoldAnyMore",
                picture: NotificationViewModel.TimeIsUp);
        else
            S.ViewManager.Open<SeasonPassConfirmPurchaseView>(new SeasonPassConfirmPurchaseViewModel { IsAutoOpened = isAutoOpened });
    }

    public override void OnOpen()
    {
        base.OnOpen();
        FireOfferImpressions();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        var pass = S.PlayerModel.SeasonalPassModel;
        if (IsOpen && !IsOpening && (pass.IsSeasonFinished() || pass.SeasonalPassData != Context?.PassData))
            OnSeasonEnded();
    }

    public void OnSeasonEnded()
    {
        if (!IsClosing)
            Close();
    }

    public void OnBuySuccess() => Celebrate<SeasonalPassBoughtView>(Normal);

    public void OnSuperBuySuccess() => Celebrate<SeasonalPassBoughtViewSuper>(Super);

    public void OnClickMoreInfo() =>
        S.ViewManager.Open<SeasonalPassConfirmationMoreInfoView>(new SeasonalPassConfirmationMoreInfoViewModel());

    private static void OnBuyAnimationComplete() => OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject();

    private void Celebrate<TView>(string instance) where TView : SeasonalPassBoughtView
    {
        FeatureEngagement.Use(Source, FeatureEngagement.Category.Offer, instance, CurrencyType.Iap);
        Close();
        S.ViewManager.Open<TView>()?.OnAnimationComplete = OnBuyAnimationComplete;
    }

    private void FireOfferImpressions()
    {
        if (Context is not { PassData: { } season } model)
            return;

        var start = season.StartTime == "" ? 0 : ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(season.StartTime);
        FeatureEngagement.View(Source, FeatureEngagement.Category.Offer, Normal, model.IsAutoOpened, start);
        if (model.HasSuperSeasonalPass)
            FeatureEngagement.View(Source, FeatureEngagement.Category.Offer, Super, model.IsAutoOpened, start);
    }
}
