using Drovane.Data;
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.Inventories;

/// <summary>
/// A count with limits. What has refilled since the last change is not in the stored amount: it is added on reading.
/// </summary>
public class InventoryItemModel : IInventoryItem
{
    private ConfigValue<int>? _rechargeAmount;

    // A property: the save reads it without garbage.
    [JsonProperty("amount")] private int StoredAmount { get; set; }

    public string Id { get; set; } = "";

    /// <summary>Refilling stops here, and so do additions unless they may go beyond.</summary>
    [JsonIgnore] public int SoftLimit { get; set; } = int.MaxValue;

    [JsonIgnore] public int HardLimit { get; set; } = int.MaxValue;

    [JsonIgnore] public bool IsFull => Amount >= SoftLimit;

    [JsonIgnore]
    public int Amount
    {
        get
        {
            if (Timer is not { } timer)
                return StoredAmount;
            if (timer.IsInfinite())
                return SoftLimit;

            var refilled = (long)(_rechargeAmount ??= new($"Currency.{Id}.RechargeAmount", 1)).Value * timer.IntervalsPassed;
            return StoredAmount + (int)Math.Clamp(refilled, 0, Math.Max((long)SoftLimit - StoredAmount, 0));
        }
    }

    private TimerModel? Timer => (this as IRechargingItem)?.RechargingTimerModel;

    public void Add(int amountToAdd, bool canOverflowSoftLimit)
    {
        long added = amountToAdd;
        if (!canOverflowSoftLimit && Amount >= 0)
            added = Math.Clamp(added, 0, Math.Max((long)SoftLimit - Amount, 0));
        if (Timer is { } timer)
        {
            // An endless refill shows as just full, however much is stored.
            StoredAmount = Math.Max(StoredAmount, Amount);
            timer.KeepOnlyLastTimeInterval();
        }

        StoredAmount = (int)Math.Clamp(StoredAmount + added, int.MinValue, HardLimit);
    }

    public int Remove(int amountToRemove)
    {
        var removed = Math.Clamp(amountToRemove, 0, Math.Max(Amount, 0));
        if (Timer is { } timer)
        {
            if (timer.IsInfinite())
                return 0;

            StoredAmount = Amount;
            // A full item refills from the moment it is first spent from.
            if (StoredAmount < SoftLimit)
                timer.KeepOnlyLastTimeInterval();
            else
                timer.Restart();
        }

        StoredAmount -= removed;
        return removed;
    }

    public void Set(int amount)
    {
        Timer?.Restart();
        if (amount != 0)
            Maybe.PlayerModel?.NewKeysModel.SetNewKey(Id);
        else
            Maybe.PlayerModel?.NewKeysModel.ResetNewKey(Id);
        StoredAmount = amount;
    }
}
