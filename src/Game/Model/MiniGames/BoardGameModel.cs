using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

public enum BoardGameDiceType
{
    Normal = 0,

    /// <summary>The player chooses the face.</summary>
    Gold = 1,
}

/// <summary>What a square gave.</summary>
[method: JsonConstructor]
public readonly struct BoardGameReward(CurrencyType currencyType, int amount)
{
    public CurrencyType CurrencyType { get; } = currencyType;

    public int Amount { get; } = amount;
}

/// <summary>The player's token and dice on a board of squares.</summary>
public sealed class BoardGameModel
{
    public static readonly IReadOnlyList<int> DefaultCurrencySpendLimits = [5, 15, 30, 50];

    public string? BoardId { get; set; }

    /// <summary>0 is the start.</summary>
    public int PlayerBoardPositionIndex { get; set; }

    /// <summary>Where this throw leads; -1 when off the board.</summary>
    public int PlayerNewBoardPositionIndex { get; set; }

    public bool IsPlayerMoving { get; set; }

    public bool IsStartSquareRewardVisible { get; set; }

    public BoardGameDiceType DiceRollType { get; set; }

    /// <summary>0 until the die is rolled.</summary>
    public int DiceRollResult { get; set; }

    public int BoardSize { get; set; }

    public BoardGameReward LastBoardGameReward { get; set; }

    /// <summary>Squares whose reward was taken, in rising order.</summary>
    public List<int> CollectedRewardIndices { get; set; } = [];

    public bool IsFullCircleReward { get; set; }

    public int FullLapsCount { get; set; }

    public TimerModel? TimerModel { get; set; }

    public bool BoosterLoaded { get; set; }

    [JsonProperty("ARRC")] public int AllRewardsRespawnedCount { get; set; }

    public List<CurrencySpendItem> CurrencySpendItems { get; set; } = [];

    /// <summary>Counts spending towards every die that can be earned by it.</summary>
    public void AddCurrencySpendToAllItems(int currencySpend)
    {
        foreach (var item in CurrencySpendItems)
            item.CurrencySpend = (int)Math.Min((long)item.CurrencySpend + currencySpend, item.MaxCurrencySpend);
    }

    // Dice are earned by spending. What is not earned within an interval begins again with the next.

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

/// <summary>An amount of a currency to spend for a die.</summary>
public sealed class CurrencySpendItem(int id, CurrencyType currencyType, int currencySpend, int maxCurrencySpend)
{
    public int Id { get; } = id;

    public CurrencyType CurrencyType { get; } = currencyType;

    public int CurrencySpend { get; set; } = currencySpend;

    public int MaxCurrencySpend { get; } = maxCurrencySpend;

    /// <summary>Claimed already, until the next interval.</summary>
    public bool IsCurrencySpendDisabled { get; set; }

    public long LastTimeMaxCurrencySpend { get; set; }

    /// <summary>The interval ended before the die was claimed, so claiming it starts the count anew.</summary>
    public bool IsSoftReset { get; set; }
}
