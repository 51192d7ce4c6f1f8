using Drovane.Model.Inventories;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Season;

/// <summary>The boosts of this season's album, and how much of each the player holds.</summary>
public sealed class SeasonalPassPerksView : ViewBase<SeasonalPassPerksViewModel>;

public sealed class SeasonalPassPerksViewModel : ViewModelBase
{
    public SeasonalPassPerksViewModel()
    {
        // The player holds what came with a track too.
        var withTracks = Pass.SeasonalPassData is { } season ? ReadBoosts([.. season.BoughtBoosts, .. season.BoughtSuperBoosts]) : [];
        var onStamps = ReadBoosts(S.GameData.SeasonalPassRewards.Where(row => row.Season == Pass.Season)
            .SelectMany(row => (string[])[row.FreeReward, row.PaidReward, row.PaidRewardSuper]));
        ItemViewModels =
        [
            .. onStamps.GroupBy(boost => boost.TypeAndModifier).Select(alike => new SeasonalPassPerkItemViewModel(alike.First(),
                alike.Concat(withTracks.Where(boost => boost.TypeAndModifier == alike.Key)).Sum(boost => boost.Percent))),
        ];
        if (ItemViewModels.Count % 2 == 1)
            ItemViewModels[^1].OverrideTemplate = "Last";
    }

    public IReadOnlyList<SeasonalPassPerkItemViewModel> ItemViewModels { get; }

    public bool AllPassPurchased => Pass.AllPassPurchased;

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;

    public void OnClickActivate() => SeasonPassConfirmPurchaseView.Open();

    private static List<BoostModel> ReadBoosts(IEnumerable<string> rewards) =>
        [.. rewards.Where(reward => reward.StartsWith("Boost", StringComparison.Ordinal)).Select(reward => new BoostModel { Id = reward })];
}
