using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Screens.MiniGames;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Events;

/// <summary>The prize is drawn when the ticket is paid; the wheel only turns to it.</summary>
public sealed class LiveEventDetailsView : ViewBase<LiveEventDetailsViewModel>
{
    private const int MinCircles = 5;

    [Authored("The wheel.", Required = true)] public LuckyWheelController? Wheel { get; init; }

    public override bool NeedInitTopMenuBar => true;

    private bool MayLeave => Context is not ({ IsTurning: true } or { EventOverSpendTickets: true });

    /// <summary>Finishes a spin that was paid before the game closed, or forgets it if its event is gone.</summary>
    public static IViewBase? OpenForPendingSpin(string eventId)
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(eventId) is { IsValid: true })
            return S.ViewManager.Open<LiveEventDetailsView>(new LiveEventDetailsViewModel(eventId, openBecausePlayerHasTickets: false));

        S.ModelCommandManager.Execute(new LiveEventSpinWheelResetCommand());
        return null;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        AndroidBackButtonEnabled = MayLeave;
        Context!.Wheel = Wheel;
        Wheel!.SetCollectModelCommand(new LiveEventSpinWheelCollectCommand());
        Wheel.CreateWheel(Context.Pieces, MinCircles, MinCircles + 3, rotationSpeedMultiplier: 1f);
        ShowPieces();
        if (S.PlayerModel.LiveEventsModel.LastLuckyWheelReward is not null)
            TurnWheel();
        else if (Context is { OpenBecausePlayerHasTickets: true, Tickets: > 0 })
            NotificationViewHelpers.OpenGeneric("Popup.LiveEvent.SpinTicketsReceived.Title", "Popup.LiveEvent.SpinTicketsReceived.Desc",
                picture: $"{CurrencyType.LuckyWheel}");
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        AndroidBackButtonEnabled = MayLeave;
        if (MenuTopBarViewModel is { } bar && bar.ForceHideBackButton == MayLeave && IsTopMostMainView)
            UpdateTopMenuBar();
    }

    public void OnSpinSuccess()
    {
        if (S.MarkerDatabase?.GetMarker(nameof(CurrencyType.LuckyWheel))?.Get<Widget>() is { } purse)
            S.FlyToUiManager?.AddFloatingTextToUi("-1", purse, up: false,
                icon: AssetRepositoryConverters.GetCurrency(CurrencyType.LuckyWheel));
        TurnWheel();
    }

    public void OnTimerEnded()
    {
        if (Context!.IsTurning)
            return;

        S.ModelCommandManager.Execute(new UpdateActiveLiveEventCommand(resetPlayedEventId: false));
        // The event may have begun anew, with all its prizes.
        Context.Update();
        ShowPieces();
    }

    public void OnSkip() => Wheel!.Skip();

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        OverrideTitle = Context!.LiveEventItemViewModel.Name;
        model.ShowTitle = true;
        model.ShowEnergyBar = false;
        model.HideOptionsButton = true;
        model.ForceHideBackButton = !MayLeave;
        model.SetCustomCurrencyHud(CurrencyType.LuckyWheel);
    }

    private void TurnWheel() => Wheel!.TurnWheel(OnWheelStopped, S.PlayerModel.LiveEventsModel.LastLuckyWheelReward, showRewards: true);

    private void OnWheelStopped(int piece)
    {
        var model = Context!;
        if (model.LiveEventItemViewModel.IsOpen && WheelPieces.IsClaimableOnlyOnce(model.Pieces[piece]))
            S.ModelCommandManager.Execute(new LiveEventLuckyWheelCollectCommand(model.EventId, piece));
        ShowPieces();
    }

    private void ShowPieces() => Wheel!.ShowPieces(Context!.Weights, Context.Collected);
}
