using Drovane.Data;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Offers;

public sealed class CalendarOffersViewModel : OfferViewModel
{
    private const int Week = 7;
    private const int DaysMinLines = 5;
    private const string UsualCellColor = "#0d66b150";

    private readonly long _dayLength = CalendarOffersModel.GetOfferDurationMilli();
    private long _currentDayStartTimeMilli;

    public CalendarOffersViewModel(string? id = null)
    {
        id ??= LiveOps.CalendarOffersModel.GetCurrentOfferId();
        Title = OfferHelpers.GetText("Popup.Calendar.Title", id);
        var days = S.GameData.CalendarOffersDatas.FindAll(row => row.Id == id);
        Look = new(days.FirstOrDefault()?.Look);
        if (days is [{ StartDate: not "" }, ..])
            AddDays(days);
        else if (id is not null)
            S.Log.Error(days is [] ? "Calendar offer not found with id " + id : "Calendar offer should have a startdate on the first day");
    }

    public string Title { get; }

    public OfferLook Look { get; }

    /// <summary>Weeks from Monday to Sunday.</summary>
    public List<CalendarOffersItemViewModel> ItemViewModels { get; } = [];

    public List<CalendarOffersItemOffer> Offers { get; } = [];

    public CalendarOffersItemViewModel? Today => ItemViewModels.Find(static cell => cell.IsCurrent);

    public long TimeToCollectNext => Today is null ? 0 : ModelTimeHelpers.TimeLeftUntill(_currentDayStartTimeMilli + _dayLength);

    public bool IsDayOver => Today is not null && TimeToCollectNext <= 0;

    public override IEnumerable<OfferPurchase> VisibleOffers => Offers.Select(static offer => offer.Purchase);

    protected override string? StartDate => LiveOps.CalendarOffersModel.CurrentOfferStartDate;

    public static string? GetCustomIcon(CalendarOffersData? firstDay) => new OfferLook(firstDay?.Look).GetPart(3);

    private void AddDays(List<CalendarOffersData> days)
    {
        var colors = new OfferLook(days[0].LookItems);
        var blank = new CalendarOffersItemViewModel(colors.GetColor(0, UsualCellColor));
        var start = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(days[0].GetRoundStart());
        ItemViewModels.AddRange(Enumerable.Repeat(blank, ((int)ModelTimeHelpers.GetDatime(start).DayOfWeek + Week - 1) % Week));
        foreach (var row in days)
        {
            var state = ModelTimeHelpers.IsCurrentTimeInRange(start, _dayLength) ? CalendarOffersItemViewModel.OfferViewState.Current
                : Today is null ? CalendarOffersItemViewModel.OfferViewState.Opened : CalendarOffersItemViewModel.OfferViewState.Next;
            ItemViewModels.Add(new(row, ModelTimeHelpers.GetDatime(start), state, colors.GetColor(1, UsualCellColor)));
            if (ItemViewModels[^1].IsCurrent)
                AddOffers(row, start);
            start += _dayLength;
        }
        FillWeeks(blank);
    }

    private void FillWeeks(CalendarOffersItemViewModel blank)
    {
        ItemViewModels.AddRange(Enumerable.Repeat(blank, Week - ItemViewModels.Count % Week));
        if (ItemViewModels.Count < DaysMinLines * Week)
            ItemViewModels.AddRange(Enumerable.Repeat(blank, Week));
        else if (ItemViewModels.Count > DaysMinLines * Week)
            ItemViewModels.RemoveRange(ItemViewModels.Take(Week).Contains(Today) ? ItemViewModels.Count - Week : 0, Week);
    }

    private void AddOffers(CalendarOffersData today, long start)
    {
        _currentDayStartTimeMilli = start;
        if (today.Rewards1.Count > 0)
            Offers.Add(new(today, 1));
        if (today.Rewards2.Count > 0)
            Offers.Add(new(today, 2));
        if (Offers.Count == 2 && today.RewardIap1 != "" && today.RewardIap1 == today.RewardIap2)
            S.Log.Error("Calendar Offers: Both offer have same iap. Can't be. Day = " + today.Day);
    }
}
