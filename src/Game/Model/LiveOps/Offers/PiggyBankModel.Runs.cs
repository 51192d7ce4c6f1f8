using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// The coins that runs hide for the bank.
public sealed partial class PiggyBankModel
{
    /// <summary>Dropped in this run, and not given to the player yet.</summary>
    [JsonIgnore] public int CoinsGotInRun { get; private set; }

    [JsonIgnore] public int CoinsCollected => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.PiggyBank);

    public bool CanDropPigCoin() => IsActiveAndHasNotEnded() && !ArePigCoinFullInRun();

    /// <summary>The bank, or this run's share of it, is full.</summary>
    public bool ArePigCoinFullInRun() => GetCurrentPiggyBankData() is not { } row || FinalTierPurchased
        || CoinsCollected + CoinsGotInRun >= row.Full
        || (_event!.MaxPerRun > 0 && CoinsGotInRun >= _event.MaxPerRun);

    public bool ArePigCoinsFull() => GetCurrentPiggyBankData() is not { } row || FinalTierPurchased || CoinsCollected == row.Full;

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
}
