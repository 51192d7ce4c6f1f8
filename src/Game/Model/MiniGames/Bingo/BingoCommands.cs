using System.Globalization;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Draws a ball for a ticket: uncovers a cell and gives what lies there.</summary>
public sealed class MiniGameEventBingoPullCommand : IModelCommand
{
    public RewardListModel Rewards { get; private set; } = new();

    /// <summary>-1 until a cell is drawn.</summary>
    public int PulledCellIndex { get; private set; } = -1;

    /// <summary>Lines that this cell has made full, in rising order.</summary>
    public List<int> NewlyArmedLineIndices { get; private set; } = [];

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.LiveOpsModel.MiniGameEventModel is not { MiniGameEventData: { } cycle } miniGame)
            return CommandHelpers.Refuse("MiniGameEventBingoPullCommand: No active mini-game event.");

        var card = miniGame.BingoModel;
        if (card.UnclaimedCount <= 0)
            return CommandHelpers.Refuse("MiniGameEventBingoPullCommand: No unclaimed cells available.");
        if (!Cashier.CanAfford(cycle.Currency, 1, currencyExchangeAllowed: false))
            return ModelCommandErrorType.Error;

        PulledCellIndex = card.PickRandomUnclaimedCell();
        var detail = PulledCellIndex.ToString(CultureInfo.InvariantCulture);
        if (PulledCellIndex < 0 || !Cashier.Pay(cycle.Currency, 1, currencyExchangeAllowed: false, "minigame_bingo_pull", detail))
            return ModelCommandErrorType.Error;

        card.ClaimCell(PulledCellIndex);
        NewlyArmedLineIndices = card.ArmCompletedLines();
        Rewards = player.GachaModel.GetGachaRewards(card.CellRewards.ElementAtOrDefault(PulledCellIndex)) ?? new RewardListModel();
        player.GachaModel.LastGachaResult = Rewards;
        miniGame.CountPlay();
        miniGame.AddGameplayRewards(Rewards, canOverflowSoftLimit: true);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the prize of a full line and covers the line again.</summary>
public sealed class MiniGameEventBingoClaimMajorRewardCommand(int lineIndex) : IModelCommand
{
    public int LineIndex { get; } = lineIndex;

    public RewardListModel Rewards { get; private set; } = new();

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.LiveOpsModel.MiniGameEventModel is not { MiniGameEventData: { } cycle } miniGame)
            return CommandHelpers.Refuse("MiniGameEventBingoClaimMajorRewardCommand: No active mini-game event.");

        var card = miniGame.BingoModel;
        if (!card.IsLineArmed(LineIndex))
            return CommandHelpers.Refuse($"MiniGameEventBingoClaimMajorRewardCommand: Line {LineIndex} is not armed.");

        Rewards = player.GachaModel.GetGachaRewards(card.GetMajorReward(LineIndex)) ?? new RewardListModel();
        card.ResetLine(LineIndex, cycle.MiniGameRewardsId);
        if (!Rewards.HasRewards)
            return ModelCommandErrorType.Ok;

        player.GachaModel.LastGachaResult = Rewards;
        miniGame.AddGameplayRewards(Rewards, canOverflowSoftLimit: true);
        return ModelCommandErrorType.Ok;
    }
}
