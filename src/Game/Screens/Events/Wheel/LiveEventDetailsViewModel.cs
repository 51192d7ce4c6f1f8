using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.MiniGames;

namespace Drovane.Screens.Events;

/// <summary>An event's lucky wheel, and the counter that earns its tickets.</summary>
public sealed class LiveEventDetailsViewModel : ViewModelBase
{
    public LiveEventDetailsViewModel(string eventId, bool openBecausePlayerHasTickets)
        : this(new LiveEventItemViewModel(S.GameData.GetLiveEvent(eventId)!)) => OpenBecausePlayerHasTickets = openBecausePlayerHasTickets;

    public LiveEventDetailsViewModel(LiveEventItemViewModel card)
    {
        S.ModelCommandManager.Execute(new UpdateActiveLiveEventCommand(resetPlayedEventId: false));
        card.Update();
        LiveEventItemViewModel = card;
        Pieces = WheelPieces.Get(EventId);
        if (card.LiveEventModel?.LiveEventModelDetails?.LiveEventModelDetailsProgress is { } progress)
            LiveEventDetailsProgressViewModel = new LiveEventDetailsProgressViewModel(card, progress);
    }

    public string EventId => LiveEventItemViewModel.Id;

    public LiveEventItemViewModel LiveEventItemViewModel { get; }

    public LiveEventDetailsProgressViewModel? LiveEventDetailsProgressViewModel { get; }

    public bool OpenBecausePlayerHasTickets { get; }

    public List<LiveEventDetailData> Pieces { get; }

    public LuckyWheelController? Wheel { get; set; }

    public bool IsTurning => Wheel is { IsTurning: true };

    public int Tickets => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.LuckyWheel);

    public bool HasPrizesLeft => LiveEventItemViewModel.IsOpen && Weights.Sum() > 0;

    public bool CanSpin => !IsTurning && Tickets > 0 && HasPrizesLeft;

    public string WhyNoSpin => CanSpin || IsTurning ? "" : Texts.Get(HasPrizesLeft ? "Events.Wheel.NoTickets" : "Events.Wheel.Empty");

    /// <summary>The tickets of an event that is over are spent before the player leaves, if they can be.</summary>
    public bool EventOverSpendTickets => LiveEventItemViewModel.IsOver && Tickets > 0 && HasPrizesLeft;

    public IModelCommand Spin => new LiveEventSpinWheelInitCommand(EventId);

    public override void Update() => LiveEventItemViewModel.Update();

    public List<int> Weights => WheelPieces.GetWeights(Pieces, Collected);

    public List<int>? Collected => LiveEventItemViewModel.LiveEventModel?.LiveEventModelDetails?.LuckyWheelCollectedIndices;
}
