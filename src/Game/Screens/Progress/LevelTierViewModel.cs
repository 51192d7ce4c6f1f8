using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.Progress;

/// <summary>The head of a row: its name and, until it is bought for this group of levels, its price.</summary>
public sealed record LevelTierViewModel(int Group, int Tier)
{
    private const string Source = "player_progression_view";

    private static readonly string[] Icons = ["Glyphs/Key", "Glyphs/BrassKey", "Glyphs/Bell", "Glyphs/Crown"];

    public string NameId => $"Levels.Tier.{Tier}";

    public string Icon => Icons[Tier];

    public bool HasPaid => S.PlayerModel.PlayerProgressionLevelRewardsModel.HasPaid(Group, Tier);

    public string? Product => PlayerProgressionLevelRewardsModel.GetStoreProductId(Group, Tier);

    public string ProductKey => $"player_progression_tier{Tier}_{Group + 1}";

    public void ReportSeen() => FeatureEngagement.View(Source, FeatureEngagement.Category.Offer, ProductKey);

    public void OnBuySuccess()
    {
        FeatureEngagement.Use(Source, FeatureEngagement.Category.Offer, ProductKey, CurrencyType.Iap);
        UiBinder.UpdateAllBinders();
        OpenRewardsViewHelper.OpenLastGachaResult(showIndividualRewards: true);
    }
}
