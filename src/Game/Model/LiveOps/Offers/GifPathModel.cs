using Drovane.Data;
using Drovane.Model.Conditions;
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Offers bought one after the other, some of them free.</summary>
public sealed class GifPathModel
{
    private GiftPathData? _row;

    [JsonProperty("C")] public string? Id { get; set; }

    [JsonProperty("CS")] public string? CurrentOfferStartDate { get; set; }

    /// <summary>Steps bought, which is also the place of the next one.</summary>
    [JsonProperty("P")] public int AmountPurchased { get; set; }

    [JsonProperty("Auto")] public long LastOpenAutoTime { get; set; }

    /// <summary>Null when the player sees every step.</summary>
    [JsonProperty("VI")] public List<int>? VisibleIndices { get; set; }

    [JsonProperty("PR")] public List<PastRound<GiftPathProgress>> Past { get; set; } = [];

    // The steps a player sees are chosen when the path begins.

    [JsonIgnore] public bool Initialized => _row is not null;

    [JsonIgnore] public string? Duration => _row?.Duration;

    [JsonIgnore] public string? Background => _row?.Background;

    [JsonIgnore] public string? FrameColor => _row?.FrameColor;

    [JsonIgnore] public string? ProgressBarColor => _row?.ProgressBarColor;

    private static List<GiftPathData> Table => S.GameData.GiftPathDatas;

    public void Init()
    {
        _row = Table.Find(OfferOccurrence.IsRunning);
        if (_row is not null && Id == _row.Id && CurrentOfferStartDate == _row.GetRoundStart())
            return;

        Past.Keep(Id, CurrentOfferStartDate, new GiftPathProgress(AmountPurchased, VisibleIndices));
        Id = null;
        if (_row is not null)
            Begin(_row);
    }

    public List<GiftPathData> GetVisibleGiftPathDatas() => string.IsNullOrEmpty(Id)
        ? []
        : Table.FindAll(row => row.Id == Id && VisibleIndices?.Contains(row.Index) != false);

    public bool HasOffers() => AmountPurchased < GetVisibleGiftPathDatas().Count;

    public bool ShouldOpenAuto() => _row is { OpenAuto: not "" } row && HasOffers()
        && LastOpenAutoTime + ModelTimeHelpers.GetDurationInMilliseconds(row.OpenAuto) < ModelTimeHelpers.GetTimeNow();

    public bool IsNextOfferFree() =>
        GetVisibleGiftPathDatas().ElementAtOrDefault(AmountPurchased) is { } next && (next.IsFree || next.IsAd);

    private void Begin(GiftPathData row)
    {
        Id = row.Id;
        CurrentOfferStartDate = row.GetRoundStart();
        AmountPurchased = 0;
        LastOpenAutoTime = 0;
        if (Past.Resume(Id, CurrentOfferStartDate) is { } known)
        {
            (AmountPurchased, VisibleIndices) = known;
            return;
        }

        var steps = Table.FindAll(step => step.Id == Id);
        VisibleIndices = [.. steps.Where(step => Condition.Evaluate(step.Condition,
            trueIfConditionEmpty: true)).Select(step => step.Index)];
        OfferOccurrence.Report("gift_path", row.Id, row.GetRoundStart(), steps);
    }
}

public sealed record GiftPathProgress(int Steps, List<int>? Visible);
