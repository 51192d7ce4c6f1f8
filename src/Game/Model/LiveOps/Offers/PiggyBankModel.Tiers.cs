using Drovane.Data;
using Drovane.Model.Features;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// Which bank runs for the player, and what is inside.
public sealed partial class PiggyBankModel
{
    private PiggyBankEvent? _event;
    private bool _isInitialized;

    [JsonIgnore] public bool IsActive => IsActiveAndHasNotEnded();

    [JsonIgnore] public PiggyBankEvent? CurrentEvent => _event;

    /// <summary>Looks once for the bank of now: one that comes while the game runs waits for the next start.</summary>
    public void Init()
    {
        if (_isInitialized)
            return;

        _isInitialized = true;
        var (row, start) = OfferOccurrence.Resolve(S.GameData.PiggyBankDatas, "piggy_bank", Id, ResolvedStartDate);
        if (row?.Id != Id || row?.StartDate != ResolvedStartDate)
            ResetPiggyBankEvent();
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
            S.Log.Error($"IncreasePiggyBankTier: tried to increase piggy bank tier from {CurrentTier} by one but the maximum tier is {last}");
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
        && (LastOpenTime == 0 || LastOpenTime + ModelTimeHelpers.GetDurationInMilliseconds(_event.AutoOpen) < ModelTimeHelpers.GetTimeNow());

    public void ResetPiggyBankEvent()
    {
        ResetCoins();
        (CurrentTier, FinalTierPurchased) = (0, false);
    }

    private void ResetCoins()
    {
        CoinsGotInRun = 0;
        S.PlayerModel.CurrencyInventory.Get(CurrencyType.PiggyBank)?.Set(0);
    }
}
