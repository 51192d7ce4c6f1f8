using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Season;

/// <summary>The end of the track: what tokens beyond the last tier are worth.</summary>
public sealed class SeasonalPassBonusPartViewModel(SeasonalPassData season)
{
    public bool HasCompletedAllTiers => Pass.HasCompletedAllTiers();

    public int BonusRewardAmount => Pass.BonusRewardAmount;

    public Sprite? BonusRewardCurrencyTypeSprite => AssetRepositoryConverters.GetCurrency(Pass.BonusRewardCurrency);

    public string BonusRewardDesc => Texts.Get(
        $"Popup.SeasonalPass.BonusReward.{(HasCompletedAllTiers ? "Completed" : "NotCompleted")}.Desc{{Step}}{{Reward}}{{Currency}}",
        season.BonusRewardStep, season.BonusRewardAmount, CurrencyConverter.GetCurrencyName(Pass.BonusRewardCurrency))
        + "<br>" + Texts.Get("Popup.SeasonalPass.BonusReward.Collect");

    public string? BonusRewardMax => season.BonusRewardMax < 1 ? null : Texts.Get("General.MaxX{Max}", season.BonusRewardMax.FormatN0());

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;
}
