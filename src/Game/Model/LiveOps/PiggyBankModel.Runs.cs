using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// The coins that runs hide for the bank.
public sealed partial class PiggyBankModel
{
    /// <summary>Dropped in this run, and not given to the player yet.</summary>
    [JsonIgnore] public int CoinsGotInRun { get; private set; }

    [JsonIgnore] public bool IsActive => !FinalTierPurchased && GetCurrentPiggyBankData() is { } row
        && ModelTimeHelpers.IsCurrentTimeInRange(row.StartDate, row.Duration);

    public bool CanDropPigCoin() => IsActive && !ArePigCoinFullInRun();

    /// <summary>The bank, or this run's share of it, is full.</summary>
    public bool ArePigCoinFullInRun() => GetCurrentPiggyBankData() is not { } row || FinalTierPurchased
        || S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.PiggyBank) + CoinsGotInRun >= row.Full
        || row.MaxPerRun > 0 && CoinsGotInRun >= row.MaxPerRun;

    /// <summary>Draws whether a room has a coin. Null for none.</summary>
    public RewardListModel? GetPiggyReward() => GetCurrentPiggyBankData() is { } row && Rng.Value <= (float)row.Probability
        ? GachaModel.GetGachaRewardFromCurrency(CurrencyType.PiggyBank, 1)
        : null;

    public bool IncreaseCoinGotInRun()
    {
        if (ArePigCoinFullInRun())
            return false;

        CoinsGotInRun++;
        return true;
    }

    public void ResetCoinGotInRun() => CoinsGotInRun = 0;

    /// <summary>The size that is filling now. Null when no bank runs for the player.</summary>
    public PiggyBankData? GetCurrentPiggyBankData() => Id is null ? null
        : S.GameDataLoader.GameData.PiggyBankDatas.Where(row => row.Id == Id).OrderBy(row => row.Level).ElementAtOrDefault(CurrentTier);
}

public sealed class IncreasePigCoinsGotInRunCommand : IModelCommand
{
    public ModelCommandErrorType Execute() =>
        S.PlayerModel.LiveOpsModel.PiggyBankModel.IncreaseCoinGotInRun() ? ModelCommandErrorType.Ok : ModelCommandErrorType.Error;
}

public sealed class ResetPigCoinsGotInRunCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.PiggyBankModel.ResetCoinGotInRun();
        return ModelCommandErrorType.Ok;
    }
}
