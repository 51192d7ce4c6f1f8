using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Model.Rewards;
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A bank that fills with coins found in runs and is bought open, tier by tier.</summary>
public sealed class PiggyBankModel
{
    private PiggyBankEvent? _event;
    private bool _isInitialized;

    [JsonProperty("C")] public string? Id { get; set; }

    [JsonProperty("CT")] public int CurrentTier { get; set; }

    [JsonProperty("F")] public bool FinalTierPurchased { get; set; }

    [JsonProperty("L")] public long LastOpenTime { get; set; }

    /// <summary>The occurrence this bank was chosen for.</summary>
    [JsonProperty("RS")] public string? ResolvedStartDate { get; set; }

    [JsonProperty("PR")] public List<PastRound<PiggyBankProgress>> Past { get; set; } = [];

    // The coins that runs hide for the bank.

    /// <summary>Dropped in this run, and not given to the player yet.</summary>
    [JsonIgnore] public int CoinsGotInRun { get; internal set; }

    /// <summary>Never more than fit in.</summary>
    [JsonIgnore] public int CoinsCollected =>
        Math.Min(S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.PiggyBank), GetCurrentPiggyBankData()?.Full ?? int.MaxValue);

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

    // Which bank runs for the player, and what is inside.

    [JsonIgnore] public bool IsActive => IsActiveAndHasNotEnded();

    [JsonIgnore] public PiggyBankEvent? CurrentEvent => _event;

    /// <summary>Looks once for the bank of now: one that comes while the game runs waits for the next start.</summary>
    public void Init()
    {
        if (_isInitialized)
            return;

        _isInitialized = true;
        var (row, start) = OfferOccurrence.Resolve(S.GameData.PiggyBankDatas, "piggy_bank", Id, ResolvedStartDate, Past.FindId);
        if (row?.Id != Id || row?.GetRoundStart() != ResolvedStartDate)
            ChangeBank(row?.Id, start);
        ResolvedStartDate = start;
        Id = row?.Id;
        _event = row is null ? null : new PiggyBankEvent(row);
    }

    public bool IsActiveAndHasNotEnded() => IsEventAvailable() && IsEventStillRunning();

    public bool IsEventAvailable()
    {
        Init();
        return _event is not null && !FinalTierPurchased;
    }

    public bool IsEventStillRunning() => _event is { IsRunning: true };

    /// <summary>The size that is filling now. Null when no bank runs for the player.</summary>
    public PiggyBankData? GetCurrentPiggyBankData()
    {
        Init();
        return _event?.GetTier(CurrentTier);
    }

    public static decimal GetPriceForProductId(string productId) =>
        S.GameData.PiggyBankDatas.Find(row => row.Iap == productId)?.IapPrice ?? 0;

    /// <summary>Every coin adds the same whole amount; only a full bank gives everything.</summary>
    public int CalculateRewardAmount() => GetCurrentPiggyBankData() switch
    {
        null => 0,
        var row when CoinsCollected < row.Full => row.Min + (row.Max - row.Min) / row.Full * CoinsCollected,
        var row => row.Max,
    };

    /// <summary>The bank is broken and empty: the next size comes. False when there was none to break.</summary>
    public bool IncreasePiggyBankTier()
    {
        var last = (_event?.NumberOfTiers ?? 0) - 1;
        if (CurrentTier > last || FinalTierPurchased)
        {
            S.Log.Error($"IncreasePiggyBankTier: tried to increase piggy bank tier from {CurrentTier} by one "
                + $"but the maximum tier is {last}");
            return false;
        }

        if (CurrentTier < last)
            CurrentTier++;
        else
            FinalTierPurchased = true;
        ResetCoins();
        return true;
    }

    public bool ShouldOpenAuto() => FeatureSwitch.IsUnlocked("PiggyBank") && IsActiveAndHasNotEnded() && _event is { AutoOpen: not "" }
        && CoinsCollected > 0 && CoinsCollected == GetCurrentPiggyBankData()?.Full
        && (LastOpenTime == 0
            || LastOpenTime + ModelTimeHelpers.GetDurationInMilliseconds(_event.AutoOpen) < ModelTimeHelpers.GetTimeNow());

    public void ResetPiggyBankEvent()
    {
        ResetCoins();
        (CurrentTier, FinalTierPurchased) = (0, false);
    }

    private void ChangeBank(string? id, string? start)
    {
        Past.Keep(Id, ResolvedStartDate, new PiggyBankProgress(CurrentTier, FinalTierPurchased, CoinsCollected));
        ResetPiggyBankEvent();
        if (Past.Resume(id, start) is not { } known)
            return;

        (CurrentTier, FinalTierPurchased) = (known.Tier, known.IsFinished);
        S.PlayerModel.CurrencyInventory.Get(CurrencyType.PiggyBank)?.Set(known.Coins);
    }

    private void ResetCoins()
    {
        CoinsGotInRun = 0;
        S.PlayerModel.CurrencyInventory.Get(CurrencyType.PiggyBank)?.Set(0);
    }
}

public sealed record PiggyBankProgress(int Tier, bool IsFinished, int Coins);
