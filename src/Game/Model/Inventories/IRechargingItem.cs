using Drovane.Model.Timers;

namespace Drovane.Model.Inventories;

/// <summary>An item whose amount refills with time.</summary>
public interface IRechargingItem
{
    /// <summary>Null for an item that doesn't refill after all.</summary>
    TimerModel? RechargingTimerModel { get; set; }
}
