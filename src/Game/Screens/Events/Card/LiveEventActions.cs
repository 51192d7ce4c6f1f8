using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Shop;

namespace Drovane.Screens.Events;

/// <summary>Where the buttons of an event's card lead.</summary>
public static class LiveEventActions
{
    public static void Do(LiveEventItemViewModel card, LiveEventAction action)
    {
        switch (action)
        {
            case LiveEventAction.Team:
                OnChooseTeamPressed(card.LiveEventData);
                break;
            case LiveEventAction.Hero:
                Guilds.GuildSelectCharacterView.Open(card.LiveEventData, canSelectGuildCharacter: false);
                break;
            case LiveEventAction.Titan:
                Guilds.GuildSelectCharacterView.Open(card.LiveEventData, canSelectGuildCharacter: true);
                break;
            case LiveEventAction.JoinGuild:
                Guilds.GuildHelpers.OpenWithNameAsync().WrapErrors();
                break;
            case LiveEventAction.Details:
                S.ViewManager.Open<LiveEventDetailsView>(new LiveEventDetailsViewModel(card));
                break;
            case LiveEventAction.Rewards when card.LiveEventModel is { } model:
                S.ViewManager.Open<LiveEventRewardsView>(new LiveEventRewardsViewModel(model));
                break;
            case LiveEventAction.Board:
                MiniGames.LiveEventBoardGameView.TryOpen(card);
                break;
            case LiveEventAction.Story:
                WorldSelectionView.Open(0);
                break;
        }
    }

    /// <summary>After the run was made: it takes an attempt.</summary>
    public static Task LeaveForRunAsync(LiveEventData row)
    {
        S.ModelCommandManager.Execute(new DecreaseLiveEventAttemptCommand(row.Id), updateUiBinders: false);
        return MainMenuView.OnGameCoreStart(row.WorldId, row.EnergyCost);
    }

    /// <summary>Grants a run's rewards. The attempt is spent in the same breath, and only if there were any.</summary>
    public static ModelCommandErrorType RunSimulatedFastRaid(LiveEventData row)
    {
        var player = S.PlayerModel;
        player.LiveEventsModel.PlayedEventId = row.Id;
        player.PlayedWorld = row.WorldId;
        var result = S.ModelCommandManager.Execute(new GetFastRaidRewardsCommand(row));
        if (result == ModelCommandErrorType.Ok)
        {
            S.ModelCommandManager.Execute(new DecreaseLiveEventAttemptCommand(row.Id));
            ShowEnergyReduction(row);
        }

        player.LiveEventsModel.PlayedEventId = null;
        S.ModelCommandManager.Execute(new ResetPlayedWorld());
        return result;
    }

    public static void OpenShop(string eventId, bool updateActiveEvents)
    {
        if (updateActiveEvents)
            S.ModelCommandManager.Execute(new UpdateActiveLiveEventCommand(resetPlayedEventId: false));

        if (S.PlayerModel.LiveEventsModel.Events.Get(eventId) is not { HasShop: true, LiveEventData: { } row } model
            || model.GetTimeLeft() <= 0)
        {
            Say("Popup.Shop.Item.NotAvailable");
            return;
        }

        if (S.InternetReachability is not { IsInternetConfirmed: true })
            Say("Error.Network");
        ShopScreens.OpenEvent(row, model.GetTimeLeft());
    }

    private static void OnChooseTeamPressed(LiveEventData row)
    {
        var team = new TeamSelectionViewModel(S.PlayerModel.TeamSelectiomModel, CurrencyType.Energy, row.EnergyCost, CurrencyType.None, 0,
            row.WorldId)
        {
            LiveEventData = row,
        };
        S.ViewManager.Open<TeamSelectionView>(team)?.OnPlayPurchaseSuccesfulTask = () => LeaveForRunAsync(row);
    }

    private static void ShowEnergyReduction(LiveEventData row)
    {
        if (row.EnergyCost > 0 && S.MarkerDatabase?.GetMarker(nameof(CurrencyType.Energy))?.Get<Widget>() is { } purse)
            S.FlyToUiManager?.AddFloatingTextToUi($"-{row.EnergyCost}", purse, up: false,
                icon: AssetRepositoryConverters.GetCurrency(CurrencyType.Energy));
    }

    private static void Say(string textId) => S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get(textId), Ui.Selected);
}
