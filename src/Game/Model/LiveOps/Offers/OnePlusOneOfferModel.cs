/*
 * Decides which one-plus-one offer the player has, and whether it can be bought or should open by
 * itself. GetCurrentData is the way in: it keeps the cached row while that runs in the resolved
 * round, and otherwise calls ResolveCurrentOffer, which finds the saved choice again or starts a
 * new round. At a new round the old progress is handed to Past, and whatever Past returns for the
 * new one is taken up again.
 */
using Drovane.Data;
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A purchase, then a free reward, then the next purchase.</summary>
public sealed class OnePlusOneOfferModel
{
    public const string AnalyticsId = "one_plus_one";

    private OnePlusOneOfferData? _row;

    [JsonProperty("I")] public string? Id { get; set; }

    [JsonProperty("CS")] public string? CurrentOfferStartDate { get; set; }

    /// <summary>The occurrence this offer was chosen for.</summary>
    [JsonProperty("RS")] public string? ResolvedStartDate { get; set; }

    [JsonProperty("P")] public int AmountPurchased { get; set; }

    [JsonProperty("F")] public bool HasFreeRewardToClaim { get; set; }

    [JsonProperty("Auto")] public long LastOpenAutoTime { get; set; }

    [JsonProperty("PR")] public List<PastRound<OnePlusOneProgress>> Past { get; set; } = [];

    // Which offer runs for the player, and whether it can be bought now.

    [JsonIgnore] public bool Initialized => _row is not null;

    private static List<OnePlusOneOfferData> Table => S.GameData.OnePlusOneOfferDatas;

    public void Init() => _row = ResolveCurrentOffer();

    public OnePlusOneOfferData? GetCurrentData()
    {
        if (_row is null || !OfferOccurrence.IsRunning(_row) || _row.GetRoundStart() != ResolvedStartDate)
            Init();
        return _row;
    }

    /// <summary>
    /// Also true for an offer whose time is over while its free half waits; IsInTimeRange is false
    /// then.
    /// </summary>
    public bool IsRunning() => GetCurrentData() is not null;

    public bool IsInTimeRange() => GetCurrentData() is { } row && OfferOccurrence.IsRunning(row);

    public long GetTimeLeftMilli() => IsInTimeRange() ? ModelTimeHelpers.TimeLeftInRange(_row!.GetRoundStart(), _row!.Duration) : 0;

    public int GetMaxPurchases() => Math.Max(1, _row?.MaxPurchases ?? 1);

    /// <summary>
    /// Without a row there is no maximum to compare with, so a single purchase counts as sold out.
    /// </summary>
    public bool IsSoldOut() => _row is null ? AmountPurchased > 0 : AmountPurchased >= GetMaxPurchases();

    /// <summary>
    /// IsInTimeRange goes first because it refreshes the row that GetMaxPurchases reads.
    /// </summary>
    public bool CanBuy() => IsInTimeRange() && AmountPurchased < GetMaxPurchases() && !HasFreeRewardToClaim;

    public void MarkOpened() => LastOpenAutoTime = ModelTimeHelpers.GetTimeNow();

    public bool ShouldOpenAuto() => _row is { OpenAuto: not "" } row && CanBuy()
        && LastOpenAutoTime + ModelTimeHelpers.GetDurationInMilliseconds(row.OpenAuto) < ModelTimeHelpers.GetTimeNow();

    private OnePlusOneOfferData? ResolveCurrentOffer()
    {
        var start = OfferOccurrence.GetStart(Table);
        // Nobody loses the free half because the offer is over, or the next one has begun.
        if (HasFreeRewardToClaim && Table.Find(row => row.Id == Id) is { } bought)
            return bought;
        // Within one round the saved id decides, and conditions are not evaluated again. If no
        // offer fitted, the id is null and the answer stays null until another start comes.
        if (start == ResolvedStartDate)
            return OfferOccurrence.Find(Table, Id, ResolvedStartDate);
        // Between offers the saved state stays as it is; it goes to Past only when a new start
        // comes.
        if (start is null)
            return null;

        // Must run before the id, the start and the counters are overwritten below.
        Past.Keep(Id, ResolvedStartDate, new OnePlusOneProgress(AmountPurchased, HasFreeRewardToClaim));
        var chosen = OfferOccurrence.Find(Table, Past.FindId(start), start) ?? OfferOccurrence.Choose(Table, AnalyticsId, start);
        Id = chosen?.Id;
        CurrentOfferStartDate = start;
        ResolvedStartDate = start;
        (AmountPurchased, HasFreeRewardToClaim) = Past.Resume(Id, start) ?? new OnePlusOneProgress(0, false);
        // Zero lets the interval test in ShouldOpenAuto pass at once: 0 plus a day, 86,400,000 ms,
        // is far below the present time.
        LastOpenAutoTime = 0;
        return chosen;
    }
}

public sealed record OnePlusOneProgress(int Bought, bool IsGiftWaiting);
