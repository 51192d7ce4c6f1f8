using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Run;

/// <summary>Pays a run that is followed by another at once.</summary>
public static class EndRunRewardsHelper
{
    public static void CollectRunRewards(Widget flyingCurrenciesStart)
    {
        if (S.PlayerModel.CoreGameModel is { CanCollectRunRewards: true, CoreGameRewards: { } rewards })
            foreach (var (id, amount) in SumCurrencies(rewards))
                S.FlyToUiManager?.FlyCurrencyToHud(Ui.Selected ?? flyingCurrenciesStart, id, amount, currenciesAlreadyAddedToWallet: false);
        S.ModelCommandManager.Execute(new CollectCoreGameRewards());
    }

    private static List<(string Id, int Amount)> SumCurrencies(RewardListModel rewards) =>
    [
        .. rewards.Rewards.SelectMany(reward => reward.GetGiven())
            .Where(item => item.Amount > 0 && (item.IsCurrency() || item.Id == "PlayerXp"))
            .GroupBy(item => item.Id, (id, items) => (id, items.Sum(item => item.Amount))),
    ];
}
