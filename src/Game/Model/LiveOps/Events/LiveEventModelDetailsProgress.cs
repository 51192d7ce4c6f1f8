/*
 * Measures how far a blackboard counter or a currency amount has moved since the current period
 * began, by taking a saved start value from the present count. InitData has to run before Progress
 * is asked, because the source, maximum and reset time come from the event's rows and are not
 * saved.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// How far a counter has come since the event, or the current part of it, began.
public sealed partial class LiveEventModelDetailsProgress
{
    private const int NotRead = -1;

    [JsonIgnore] public CurrencyType CurrencyType { get; private set; }

    [JsonIgnore] public string? BlackboardId { get; private set; }

    [JsonIgnore] public int Max { get; private set; }

    /// <summary>The count starts again after this long; null never.</summary>
    [JsonIgnore] public string? ResetTime { get; private set; }

    /// <summary>
    /// The blackboard goes before the currency if an event names both.
    /// </summary>
    [JsonIgnore] public bool IsProgressBlackBoard => !string.IsNullOrEmpty(BlackboardId);

    [JsonIgnore] public int Progress => Counter - ProgressStartValue;

    [JsonIgnore] public bool MaxReached => Progress >= Max;

    private int Counter => IsProgressBlackBoard
        ? S.PlayerModel.BlackboardModel.GetCounter(BlackboardId!)
        : S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType);

    public long GetResetTimeLeft() => ResetTime is null ? 0 : ModelTimeHelpers.TimeLeftInRange(ResetStartTime, ResetTime);

    public void InitData(string eventId)
    {
        (ResetTime, Max) = (null, 0);
        foreach (var row in LiveEventModelDetails.GetDetailsData(eventId))
            switch (row.Type)
            {
                case LiveEventModelDetails.DetailProgressCurrency:
                    CurrencyType = CurrencyTypes.Parse(row.Detail);
                    break;
                case LiveEventModelDetails.DetailProgressBlackBoard:
                    BlackboardId = row.Detail;
                    break;
                case LiveEventModelDetails.DetailProgressMax:
                    Max = int.TryParse(row.Detail, NumberStyles.Integer, CultureInfo.InvariantCulture, out var max) ? max : 0;
                    break;
                case LiveEventModelDetails.DetailProgressReset:
                    ResetTime = row.Detail;
                    // May mark the start value as unread, which the end of InitData then makes
                    // good.
                    BeginPeriod(ModelTimeHelpers.GetDurationInMilliseconds(row.Detail));
                    break;
            }

        // Must follow the loop: only then are the source and any new period known, whatever the
        // order of the rows.
        if (ProgressStartValue == NotRead)
            ProgressStartValue = Counter;
    }

    private void BeginPeriod(long length)
    {
        // Whole periods only: with 7 days, 16 days after the start give 2, so the start moves 14
        // days on. A length of 0 would otherwise divide by zero.
        var passed = length <= 0 ? 0 : (ModelTimeHelpers.GetTimeNow() - ResetStartTime) / length;
        if (passed < 1)
            return;

        ResetStartTime += passed * length;
        ProgressStartValue = NotRead;
    }
}
