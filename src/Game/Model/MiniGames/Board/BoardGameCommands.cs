using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Notes where a throw begins. It costs nothing yet: the player may still think better of it.</summary>
public sealed class LiveEventBoardGameInitThrowCommand(
    string? boardId, int playerPathIndex, int boardSize, BoardGameDiceType diceType, bool isMiniGameEvent) : IModelCommand
{
    public string? BoardId { get; } = boardId;

    public int PlayerPathIndex { get; } = playerPathIndex;

    public int BoardSize { get; } = boardSize;

    public BoardGameDiceType DiceType { get; } = diceType;

    public bool IsMiniGameEvent { get; } = isMiniGameEvent;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        var die = DiceType == BoardGameDiceType.Gold ? CurrencyType.BoardGameGoldDice : CurrencyType.BoardGameDice;
        if (!Cashier.CanAfford(die, 1, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"LiveEventBoardGameInitThrowCommand: Not enough currency for {die}");
        if (player.BoardGameModel is not { } board)
            return CommandHelpers.Refuse("LiveEventBoardGameInitThrowCommand: no board game is running");

        board.BoardId = BoardId;
        board.DiceRollType = DiceType;
        board.DiceRollResult = 0;
        board.BoardSize = BoardSize;
        board.PlayerBoardPositionIndex = PlayerPathIndex;
        if (IsMiniGameEvent)
            player.LiveOpsModel.MiniGameEventModel?.CountPlay();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Throws the die and pays it. A gold die shows the face that the player chose.</summary>
public sealed class LiveEventBoardGameRollDiceCommand(CurrencyType currencyType) : IModelCommand
{
    private const int Faces = 6;

    public CurrencyType CurrencyType { get; } = currencyType;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.BoardGameModel is not { } board)
            return CommandHelpers.Refuse("LiveEventBoardGameRollDiceCommand: no board game is running");
        if (!Cashier.Pay(CurrencyType, 1, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"LiveEventBoardGameRollDiceCommand: no {CurrencyType} to throw");

        board.BeginWalk(CurrencyType == CurrencyType.BoardGameGoldDice ? Math.Clamp(board.DiceRollResult, 1, Faces)
            : Rng.Range(1, Faces + 1));
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives what lies on a square. An empty one has a small consolation.</summary>
public sealed class LiveEventBoardGameCollectRewardCommand(string? eventId, string reward, int squarePositionIndex) : IModelCommand
{
    public string? EventId { get; } = eventId;

    public string GachaBoxId { get; } = BoardGameRules.IsNone(reward) ? GetEmptyReward() : reward;

    public int SquarePositionIndex { get; } = squarePositionIndex;

    public bool IsMiniGameEvent { get; init; }

    public static string GetEmptyReward() => S.GameData.GetConfig("BoardGame.EmptySquare.Reward", "Soft:1000");

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.BoardGameModel is not { } board)
            return CommandHelpers.Refuse("LiveEventBoardGameCollectRewardCommand: no board game is running");

        var rewards = player.GachaModel.GetGachaRewards(GachaBoxId) ?? new RewardListModel();
        player.GachaModel.LastGachaResult = rewards;
        if (IsMiniGameEvent)
            player.LiveOpsModel.MiniGameEventModel?.AddGameplayRewards(rewards, canOverflowSoftLimit: true);
        else
            player.AddRewards(rewards, canOverflowSoftLimit: true, "board_game_reward", EventId);

        var given = rewards.Rewards.Find(static reward => reward.IsCurrency());
        board.AddCollectedReward(SquarePositionIndex, given is null ? default : new BoardGameReward(given.GetCurrency(), given.Amount));
        if (!IsMiniGameEvent)
            board.IsStartSquareRewardVisible |= SquarePositionIndex != 0;
        else if (board.BoardSize > 1 && board.HasCollectedAllRewards())
            board.RespawnAllRewards();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Exchanges spending that has reached its goal for dice.</summary>
public sealed class LiveEventBoardGameBuyDiceCommand(int currencySpendItemId, int buyDiceAmount) : IModelCommand
{
    public int CurrencySpendItemId { get; } = currencySpendItemId;

    public int BuyDiceAmount { get; } = buyDiceAmount;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.BoardGameModel?.GetCurrencySpendItem(CurrencySpendItemId) is not { } item)
            return CommandHelpers.Refuse(
                $"LiveEventBoardGameBuyDiceCommand: no Currency Spend Item for itemId={CurrencySpendItemId} found.");
        if (!item.CanClaim)
            return CommandHelpers.Refuse("LiveEventBoardGameBuyDiceCommand: insufficient currency spending. "
                + $"Currency spend {item.CurrencySpend} out of {item.MaxCurrencySpend}");

        item.LastTimeMaxCurrencySpend = ModelTimeHelpers.GetTimeNow();
        if (item.IsSoftReset)
            item.ResetSpend();
        else
            item.IsCurrencySpendDisabled = true;
        S.PlayerModel.AddItem(nameof(CurrencyType.BoardGameDice), BuyDiceAmount, -1);
        return ModelCommandErrorType.Ok;
    }
}
