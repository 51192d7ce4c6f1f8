using Drovane.Model.Timers;

namespace Drovane.Model.MiniGames;

// Dice are earned by spending. What is not earned within an interval begins again with the next.
public sealed partial class BoardGameModel
{
    public static readonly IReadOnlyList<int> DefaultCurrencySpendLimits = [5, 15, 30, 50];

    internal static BoardGameModel CreateForEvent(long eventStartTime)
    {
        var interval = S.GameData.GetConfigDurationMilliseconds("BoardGame.ClaimTime", "1d");
        var board = new BoardGameModel
        {
            TimerModel = new TimerModel { Looping = true, TimerIntervalSeconds = (int)(interval / 1000), StartTime = eventStartTime },
        };
        board.TimerModel.KeepOnlyLastTimeInterval();
        board.InitCurrencySpendItems(CurrencyType.Energy, DefaultCurrencySpendLimits);
        return board;
    }

    public void InitCurrencySpendItems(CurrencyType currencyType, IReadOnlyList<int> limits)
    {
        if (CurrencySpendItems.Count == 0)
            CurrencySpendItems.AddRange(limits.Select((limit, id) => new CurrencySpendItem(id, currencyType, 0, limit)));
    }

    public int NumberOfClaimableItems() =>
        CurrencySpendItems.Count(item => !item.IsCurrencySpendDisabled && item.CurrencySpend >= item.MaxCurrencySpend);

    /// <summary>A die that was earned and not claimed stays.</summary>
    public void SoftResetOfAllSpendItems()
    {
        foreach (var item in CurrencySpendItems)
        {
            if (item.IsCurrencySpendDisabled)
                (item.IsCurrencySpendDisabled, item.CurrencySpend) = (false, 0);
            if (item.CurrencySpend < item.MaxCurrencySpend)
                item.CurrencySpend = 0;
            else
                item.IsSoftReset = true;
        }
    }

    internal void UpdateSpendInterval()
    {
        if (TimerModel is not { IntervalsPassed: >= 1 } timer)
            return;

        SoftResetOfAllSpendItems();
        timer.KeepOnlyLastTimeInterval();
    }
}
