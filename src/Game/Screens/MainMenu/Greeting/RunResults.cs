using Drovane.Model;
using Drovane.Model.Rewards;
using Drovane.Model.Run;

namespace Drovane.Screens.MainMenu;

/// <summary>Pays out the run that has just ended.</summary>
internal static class RunResults
{
    private const int FlightMilliseconds = 1000;
    private const int MillisecondsBeforeScore = 500;

    public static async Task ShowCoreGameRewardsAsync(Greeting greeting)
    {
        var isOurs = greeting.LastRun is not null && greeting.LastRun == S.PlayerModel.CoreGameModel;
        var hasBetterScore = isOurs && HasBetterScore();
        if (isOurs && PayOut(greeting.LastRun!, greeting.Menu.FlyingCurrenciesStart!)
            && (hasBetterScore || S.PlayerModel.PlayerLevelModel.CanCollect || LobbyTutorials.IsDueOrRunning))
            await MainMenuView.DisableUiInputAsync(FlightMilliseconds);
        if (hasBetterScore)
            await MainMenuView.DisableUiInputAsync(MillisecondsBeforeScore);
        if (!greeting.Menu.IsOpen)
            return;

        S.MessagesService.RemoveMessage(WorldCardViewModel.OldScore);
        S.MessagesService.RemoveMessage(WorldCardViewModel.OldScoreFloor);
        greeting.Menu.UpdateBindings();
        if (hasBetterScore)
            greeting.Menu.SetStateAsync("BetterScore", "Open").WrapErrors();
        await LobbyPopups.LevelUp.ShowIfDueAsync(greeting);
    }

    /// <summary>What of the rewards has a counter, summed up. What was turned into something else counts as that.</summary>
    public static List<(string Id, int Amount)> Summarise(RewardListModel rewards) =>
    [
        .. rewards.Rewards
            .SelectMany(static reward => reward.ConvertToRewards is { HasRewards: true } other ? other.Rewards : [reward])
            .Where(static reward => reward.Amount > 0 && (reward.IsCurrency() || reward.Id == PlayerModel.PlayerXpId))
            .GroupBy(static reward => reward.Id, static (id, same) => (id, same.Sum(static reward => reward.Amount))),
    ];

    private static bool HasBetterScore()
    {
        var (player, messages) = (S.PlayerModel, S.MessagesService);
        if (!messages.HasMessage(WorldCardViewModel.OldScore))
            return false;

        return WorldCardViewModel.BestRoom(player.CurrentWorld) > messages.GetMessage(WorldCardViewModel.OldScore, 0)
            || (player.CurrentWorld == PlayerModel.TowerModeWorldId
                && player.EndlessTowerModel.TowerFloor > messages.GetMessage(WorldCardViewModel.OldScoreFloor, 0));
    }

    // True when something is flying.
    private static bool PayOut(CoreGameModel run, Widget from)
    {
        if (run is not { CanCollectRunRewards: true, CoreGameRewards: { HasRewards: true } rewards })
        {
            S.ModelCommandManager.Execute(new RemoveCoreGameModelCommand());
            return false;
        }

        // A run that ended with the game itself had no last screen to do this.
        S.ModelCommandManager.Execute(new CoreGameApplyBonusReward(), updateUiBinders: false);
        var flying = Summarise(rewards);
        foreach (var (id, amount) in flying)
            S.FlyToUiManager?.FlyCurrencyToHud(from, id, amount, currenciesAlreadyAddedToWallet: false);
        S.ModelCommandManager.Execute(new CollectCoreGameRewards());
        foreach (var purse in (ReadOnlySpan<string>)[nameof(CurrencyType.Soft), nameof(CurrencyType.Hard)])
            if (!flying.Exists(reward => reward.Id == purse))
                S.FlyToUiManager?.FlyerArrived(purse);
        return true;
    }
}
