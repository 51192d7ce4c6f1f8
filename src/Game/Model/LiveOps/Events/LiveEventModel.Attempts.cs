using Drovane.Data;
using Drovane.Model.Currencies;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// Attempts come back with time, or can be bought back.
public sealed partial class LiveEventModel
{
    private const int Unlimited = 9999;

    [JsonIgnore] public bool HasInfiniteTries => AttemptsLeftCurrencyModel is { Amount: > 100 };

    [JsonIgnore] public bool CanPlay => AttemptsLeftCurrencyModel is null or { Amount: >= 1 };

    [JsonIgnore] public bool NeedToRecharge => !CanPlay && RechargesLeft > 0;

    [JsonIgnore] public bool MaxTriesReached => !CanPlay && RechargesLeft < 1;

    [JsonIgnore]
    public bool HasFreeRecharge => LiveEventData is { RechargePrice: not 0 }
        && S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.EventFreeRecharge) >= 1;

    [JsonIgnore]
    public CurrencyType RechargeCurrencyType => LiveEventData is { RechargePrice: 0 } ? CurrencyType.Ad
        : HasFreeRecharge ? CurrencyType.EventFreeRecharge
        : CurrencyType.Hard;

    [JsonIgnore] public int RechargePrice => HasFreeRecharge ? 1 : HardRechargePrice;

    [JsonIgnore]
    public int HardRechargePrice
    {
        get
        {
            if (LiveEventData is { } row)
                return row.RechargePrice;

            S.Log.Error($"Recharge price: LiveEventData is null. eventId {Id}");
            return 100;
        }
    }

    [JsonIgnore] public bool HasShop => LiveEventData is { ShopCurrency: not CurrencyType.None };

    [JsonIgnore] public int NumberShopItemsYouCanAfford => ShopHelpers.GetNumberShopItemsYouCanAfford(LiveEventData?.ShopId);

    /// <summary>A run can be settled without playing it.</summary>
    public bool IsFastRaidable() => LiveEventData is { TabId: "Weekly" };

    internal static int GetMaxTries(LiveEventData? row) => row switch
    {
        null => 5,
        { MaxTries: 0 or -1 } => Unlimited,
        _ => row.MaxTries,
    };

    private void RefillAttempts()
    {
        var tries = GetMaxTries(LiveEventData);
        AttemptsLeftCurrencyModel = new CurrencyModel(CurrencyType.LiveEventAttempts, tries, tries);
        InitAttempts();
        RechargesLeft = LiveEventData?.MaxRecharges switch { -1 => Unlimited, var recharges => recharges ?? 0 };
    }

    private void InitAttempts()
    {
        if (AttemptsLeftCurrencyModel is not { } attempts)
            return;

        attempts.SoftLimit = GetMaxTries(LiveEventData);
        if (LiveEventData?.MaxTriesRefreshDuration is not { Length: > 0 } interval)
            return;

        var isNew = attempts.RechargingTimerModel is null;
        if (isNew)
            attempts.AddRechargingModel(looping: true, interval);
        var timer = attempts.RechargingTimerModel!;
        if (isNew)
            timer.StartTime = StartTime;
        timer.TimerIntervalSeconds = (int)(ModelTimeHelpers.GetDurationInMilliseconds(interval) / 1000);
        timer.FixedSchedule = true;
        timer.AlignToTimeOfDay(S.GameData.GetConfig("LiveEvents.AttemptsRefreshTime", "9:00"));
        if (isNew)
            timer.KeepOnlyLastTimeInterval();
    }
}
