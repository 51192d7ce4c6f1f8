using Drovane.Data;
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
public readonly record struct BoardGameReward(CurrencyType CurrencyType, int Amount);

/// <summary>The player's token and dice on a board of squares. <see cref="BoardGameRules"/> says what they do.</summary>
public sealed class BoardGameModel
{
    private const int InvalidBoardIndex = -1;

    public static readonly IReadOnlyList<int> DefaultCurrencySpendLimits = [5, 15, 30, 50];

    /// <summary>Squares of a board that is not on the screen.</summary>
    public static int ConfigBoardSize => S.GameData.GetConfig("BoardGame.ConstantBoardSize", 24);

    public string? BoardId { get; set; }

    /// <summary>0 is the start.</summary>
    public int PlayerBoardPositionIndex { get; set; }

    /// <summary>Where this throw leads; -1 when off the board.</summary>
    public int PlayerNewBoardPositionIndex { get; set; }

    /// <summary>
    /// From the throw until the token has arrived. A game closed in between finishes the walk when the board is seen again.
    /// </summary>
    public bool IsPlayerMoving { get; set; }

    /// <summary>The token has left the start, so what lies there can be seen.</summary>
    public bool IsStartSquareRewardVisible { get; set; }

    public BoardGameDiceType DiceRollType { get; set; }

    /// <summary>0 until the die is rolled.</summary>
    public int DiceRollResult { get; set; }

    public int BoardSize { get; set; }

    public BoardGameReward LastBoardGameReward { get; set; }

    /// <summary>Squares whose reward was taken, in rising order.</summary>
    public List<int> CollectedRewardIndices { get; set; } = [];

    /// <summary>This throw passes the start.</summary>
    public bool IsFullCircleReward { get; set; }

    public int FullLapsCount { get; set; }

    /// <summary>Only the board of a live event has one.</summary>
    public TimerModel? TimerModel { get; set; }

    /// <summary>A finished lap has earned a free walk to the next reward.</summary>
    public bool BoosterLoaded { get; set; }

    [JsonProperty("ARRC")] public int AllRewardsRespawnedCount { get; set; }

    public List<CurrencySpendItem> CurrencySpendItems { get; set; } = [];

    // The walk.

    /// <summary>The square that many further on, past the start at most once; -1 when that leads off the board.</summary>
    public static int Advance(int square, int count, int boardSize)
    {
        var target = square + count;
        if (target > boardSize - 1)
            target -= boardSize;
        return target >= 0 && target < boardSize ? target : InvalidBoardIndex;
    }

    /// <summary>The token sets off. Where it leads is known from here on, so nothing on the way can be lost.</summary>
    public void BeginWalk(int squares)
    {
        DiceRollResult = squares;
        PlayerNewBoardPositionIndex = Advance(PlayerBoardPositionIndex, squares, BoardSize);
        IsPlayerMoving = true;
        IsFullCircleReward = PlayerNewBoardPositionIndex <= PlayerBoardPositionIndex && PlayerNewBoardPositionIndex != InvalidBoardIndex;
        if (IsFullCircleReward)
            FullLapsCount++;
    }

    /// <summary>The token stands where its walk led.</summary>
    public void EndWalk()
    {
        if (PlayerNewBoardPositionIndex != InvalidBoardIndex)
            PlayerBoardPositionIndex = PlayerNewBoardPositionIndex;
        IsPlayerMoving = false;
    }

    // What lies on the squares.

    public bool HasCollectedReward(int squareIndex) => CollectedRewardIndices.BinarySearch(squareIndex) >= 0;

    public void AddCollectedReward(int squareIndex, BoardGameReward boardGameReward)
    {
        LastBoardGameReward = boardGameReward;
        var place = CollectedRewardIndices.BinarySearch(squareIndex);
        if (place < 0)
            CollectedRewardIndices.Insert(~place, squareIndex);
    }

    /// <summary>All squares but the start are empty.</summary>
    public bool HasCollectedAllRewards()
    {
        for (var square = 1; square < BoardSize; square++)
            if (!HasCollectedReward(square))
                return false;
        return true;
    }

    public void RespawnAllRewards()
    {
        CollectedRewardIndices.Clear();
        AllRewardsRespawnedCount++;
    }

    /// <summary>What a square holds after the rewards have come back that many times. Null without a row.</summary>
    public string? GetRewardForMiniGameEvent(BoardGameRewardData? row) => row switch
    {
        null => null,
        { SquareId: 0 } => row.RewardItem,
        _ when AllRewardsRespawnedCount == 0 => row.RewardItem,
        { RewardItemCollected2: not "" } when AllRewardsRespawnedCount != 1 => row.RewardItemCollected2,
        { RewardItemCollected: not "" } => row.RewardItemCollected,
        _ => row.RewardItem,
    };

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

    public CurrencySpendItem? GetCurrencySpendItem(int itemId) => CurrencySpendItems.Find(item => item.Id == itemId);

    /// <summary>Counts spending towards every die that can be earned by it.</summary>
    public void AddCurrencySpendToAllItems(int currencySpend)
    {
        foreach (var item in CurrencySpendItems)
            item.CurrencySpend = (int)Math.Min((long)item.CurrencySpend + currencySpend, item.MaxCurrencySpend);
    }

    public bool HasCurrencySpendItemClaimable() => CurrencySpendItems.Exists(static item => item.CanClaim);

    public int NumberOfClaimableItems() => CurrencySpendItems.Count(static item => item.CanClaim);

    /// <summary>A die that was earned and not claimed stays.</summary>
    public void SoftResetOfAllSpendItems()
    {
        foreach (var item in CurrencySpendItems)
        {
            if (item.IsCurrencySpendDisabled)
                (item.IsCurrencySpendDisabled, item.CurrencySpend) = (false, 0);
            if (item.IsCurrencySpendingMaxReached)
                item.IsSoftReset = true;
            else
                item.CurrencySpend = 0;
        }
    }

    public void ResetAllCurrencySpendItems()
    {
        foreach (var item in CurrencySpendItems)
            (item.CurrencySpend, item.IsCurrencySpendDisabled) = (0, false);
    }

    /// <summary>Begins a new interval once the last is over, however many have passed.</summary>
    public void UpdateSpendInterval()
    {
        if (TimerModel is not { IntervalsPassed: >= 1 } timer)
            return;

        SoftResetOfAllSpendItems();
        timer.KeepOnlyLastTimeInterval();
    }
}
