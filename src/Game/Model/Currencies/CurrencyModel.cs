/*
 * Holds one currency as an inventory item whose id is the name of its CurrencyType. Refilling has
 * two independent parts: a timer, which Cashier also asks whether the currency is endless for now,
 * and a model for refills at once, which the recharge commands use. Either may be null.
 */
using Drovane.Model.Inventories;
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.Currencies;

/// <summary>A currency the player owns. Some refill with time, and can be refilled at once for a price.</summary>
public sealed class CurrencyModel : InventoryItemModel, IRechargingItem
{
    private const int MillisecondsInSecond = 1000;

    /// <summary>
    /// Newtonsoft.Json builds a saved currency through this constructor and then sets its
    /// properties.
    /// </summary>
    public CurrencyModel() { }

    public CurrencyModel(CurrencyType currencyType, int amount, int softLimit)
    {
        Id = currencyType.ToString();
        SoftLimit = softLimit;
        // A starting amount above the soft limit is kept.
        Add(amount, canOverflowSoftLimit: true);
    }

    public TimerModel? RechargingTimerModel { get; set; }

    [JsonProperty("R"), JsonConverter(typeof(RechargeModelConverter))]
    public IRechargeCurrencyModel? RechargeCurrencyModel { get; set; }

    public void AddRechargingModel(bool looping, int timerIntervalSeconds) =>
        RechargingTimerModel = new TimerModel { Looping = looping, TimerIntervalSeconds = timerIntervalSeconds };

    /// <summary>
    /// Parts of a second are dropped: 90,500 milliseconds become 90 seconds.
    /// </summary>
    public void AddRechargingModel(bool looping, string duration) =>
        AddRechargingModel(looping, (int)(ModelTimeHelpers.GetDurationInMilliseconds(duration) / MillisecondsInSecond));

    /// <summary>
    /// An interface can't be built from JSON by itself, so a new kind of refill must be added to
    /// this list to be loaded.
    /// </summary>
    private sealed class RechargeModelConverter()
        : KnownTypesConverter<IRechargeCurrencyModel>(typeof(RechargeCurrencySimpleModel), typeof(RechargeCurrencyRisingPriceModel));
}
