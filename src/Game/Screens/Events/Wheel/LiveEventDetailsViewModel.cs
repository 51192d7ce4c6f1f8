using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;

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
        Pieces = LiveEventModelDetails.GetDetailsData(EventId).FindAll(static row => row.Type == LiveEventModelDetails.DetailWheel);
        if (card.LiveEventModel?.LiveEventModelDetails?.LiveEventModelDetailsProgress is { } progress)
            LiveEventDetailsProgressViewModel = new LiveEventDetailsProgressViewModel(card, progress);
    }

    public string EventId => LiveEventItemViewModel.Id;

    public LiveEventItemViewModel LiveEventItemViewModel { get; }

    public LiveEventDetailsProgressViewModel? LiveEventDetailsProgressViewModel { get; }

    public bool OpenBecausePlayerHasTickets { get; }

    public List<LiveEventDetailData> Pieces { get; }

    public bool IsTurning { get; set; }

    public int Tickets => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.LuckyWheel);

    public bool HasPrizesLeft => LiveEventItemViewModel.IsOpen && Enumerable.Range(0, Pieces.Count).Any(piece => GetWeight(piece) > 0);

    public bool CanSpin => !IsTurning && Tickets > 0 && HasPrizesLeft;

    public string WhyNoSpin => CanSpin || IsTurning ? "" : Texts.Get(HasPrizesLeft ? "Events.Wheel.NoTickets" : "Events.Wheel.Empty");

    /// <summary>The tickets of an event that is over are spent before the player leaves, if they can be.</summary>
    public bool EventOverSpendTickets => LiveEventItemViewModel.IsOver && Tickets > 0 && HasPrizesLeft;

    public IModelCommand Spin => new LiveEventSpinWheelInitCommand(EventId);

    public override void Update() => LiveEventItemViewModel.Update();

    public bool IsCollected(int piece) =>
        LiveEventItemViewModel.LiveEventModel?.LiveEventModelDetails?.LuckyWheelCollectedIndices?.Contains(piece) == true;

    /// <summary>The chance of a piece at the next spin, from 0 to 1.</summary>
    public float GetChance(int piece) => (float)GetWeight(piece) / Math.Max(1, Enumerable.Range(0, Pieces.Count).Sum(GetWeight));

    private int GetWeight(int piece) =>
        !IsCollected(piece) && int.TryParse(Pieces[piece].Detail2, NumberStyles.None, CultureInfo.InvariantCulture, out var weight) ? weight : 0;
}
