using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>One or two offers for every day of a calendar.</summary>
public sealed class CalendarOffersModel
{
    private CalendarOffersData? _firstDay;
    private CalendarOffersData? _today;

    [JsonProperty("C")] public string? CurrentOfferId { get; set; }

    [JsonProperty("CS")] public string? CurrentOfferStartDate { get; set; }

    [JsonProperty("LDOA")] public int LastDayOpen { get; set; }

    /// <summary>Purchases by day and offer, written 3-2 for the second offer of the third day.</summary>
    [JsonProperty("A")] public Dictionary<string, int>? AmountPurchasedPerDay { get; set; }

    [JsonProperty("PR")] public List<PastRound<Dictionary<string, int>>> Past { get; set; } = [];

    // The rows of a calendar follow each other, its first day first.

    [JsonIgnore] public bool OpenPopupAuto => _today is not null && _today.Day != LastDayOpen;

    [JsonIgnore] public int CurrentDay => _today?.Day ?? 0;

    private static List<CalendarOffersData> Table => S.GameData.CalendarOffersDatas;

    public void Init()
    {
        (_firstDay, _today) = GetFirstAndCurrentDay();
        if (_firstDay is not null)
            SetCurrentOffer(_firstDay.Id, _firstDay.GetRoundStart());
    }

    public void SetCurrentOffer(string id, string startDate)
    {
        if (id == CurrentOfferId && startDate == CurrentOfferStartDate)
            return;

        Past.Keep(CurrentOfferId, CurrentOfferStartDate, AmountPurchasedPerDay ?? []);
        AmountPurchasedPerDay = Past.Resume(id, startDate) ?? [];
        (CurrentOfferId, CurrentOfferStartDate) = (id, startDate);
    }

    /// <summary>Both null when no calendar runs.</summary>
    public static (CalendarOffersData? FirstDay, CalendarOffersData? Today) GetFirstAndCurrentDay()
    {
        if (!FeatureSwitch.IsUnlocked("CalendarOffers"))
            return default;

        CalendarOffersData? first = null;
        var (start, days, length) = (0L, 0, GetOfferDurationMilli());
        foreach (var row in Table)
        {
            if (row.Day == 1)
            {
                first = row;
                start = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(row.GetRoundStart());
                days = 0;
            }
            days++;
            if (row.Id == first?.Id && ModelTimeHelpers.IsCurrentTimeInRange(start, length * days))
                return (first, row);
        }

        return default;
    }

    public static long GetOfferDurationMilli() => S.GameData.GetConfigDurationMilliseconds("CalendarOffer.OfferTime", "1d");

    public string? GetCurrentOfferId() => _firstDay?.Id;

    public CalendarOffersData? GetCurrentFirstDay() => _firstDay;

    public static string GetOfferId(int day, int index) => $"{day}-{index}";

    public void BuyOffer(int day, int index)
    {
        AmountPurchasedPerDay ??= [];
        AmountPurchasedPerDay[GetOfferId(day, index)] = AmountPurchasedPerDay.GetValueOrDefault(GetOfferId(day, index)) + 1;
    }

    public int GetOfferAmountLeft(CalendarOffersData row, int index) => GetOfferAmountLeft(row.Id, row.Day, index);

    public int GetOfferAmountLeft(string id, int day, int index) => Table.Find(row => row.Id == id && row.Day == day) is { } row
        ? (index == 1 ? row.Available1 : row.Available2) - (AmountPurchasedPerDay?.GetValueOrDefault(GetOfferId(day, index)) ?? 0)
        : 0;

    public bool HasPurchasedAllOffers(string id, int day, int index) => GetOfferAmountLeft(id, day, index) < 1;

    public static bool HasFreeOffer(CalendarOffersData? row) => row is not null && (IsFree(row, 1) || IsFree(row, 2));

    public bool HasFreeOfferAvailableToday() => _today is { } today
        && ((IsFree(today, 1) && GetOfferAmountLeft(today, 1) > 0) || (IsFree(today, 2) && GetOfferAmountLeft(today, 2) > 0));

    private static bool IsFree(CalendarOffersData row, int index) => index == 1
        ? row is { RewardIap1: "", RewardHardPrice1: 0 }
        : row is { Rewards2.Count: > 0, RewardIap2: "", RewardHardPrice2: 0 };
}
