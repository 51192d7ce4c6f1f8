using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

/// <summary>A cell of the calendar: a day, or a blank before or after them.</summary>
public sealed class CalendarOffersItemViewModel(Color color)
{
    public CalendarOffersItemViewModel(CalendarOffersData row, DateTime date, OfferViewState state, Color color) : this(color)
    {
        (ViewState, Day) = (state, date.Day);
        DayName = Texts.Get($"Generic.Day{(int)date.DayOfWeek}.Short");
        HasFreeOffer = CalendarOffersModel.HasFreeOffer(row) && !IsOpened;
        if ((IsOpened || (IsCurrent && !HasFreeOffer))
            && new UiSingleItemReward(row.Rewards1.FirstOrDefault()).RewardItemViewModel is { } held)
            Held = held.LargeIcon ?? held.Icon;
    }

    public enum OfferViewState
    {
        Disabled,
        Current,
        Opened,
        Next,
    }

    public OfferViewState ViewState { get; }

    public int Day { get; }

    public string? DayName { get; }

    /// <summary>Today or still to come.</summary>
    public bool HasFreeOffer { get; }

    /// <summary>What a day that is over held, or what today sells.</summary>
    public Sprite? Held { get; }

    public Color Color => color;

    public bool IsDisabled => ViewState == OfferViewState.Disabled;

    public bool IsCurrent => ViewState == OfferViewState.Current;

    public bool IsOpened => ViewState == OfferViewState.Opened;
}
