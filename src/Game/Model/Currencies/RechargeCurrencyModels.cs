using System.Globalization;
using Newtonsoft.Json;

namespace Drovane.Model.Currencies;

/// <summary>Boxes, ad placement and currency of a refill, all found by the name of what it refills.</summary>
public abstract class RechargeCurrencyBaseModel(CurrencyType currencyType) : IRechargeCurrencyModel
{
    [JsonProperty("C")] public CurrencyType CurrencyType { get; set; } = currencyType;

    public virtual void Recharged() { }

    public virtual void Update() { }

    public string GetGachaBox() => $"{CurrencyType}Pack";

    public string GetGachaBoxWithAd() => $"{CurrencyType}PackAd";

    public string GetAdPlacement() => $"Reward{CurrencyType}";

    public abstract int GetBuyPrice();

    public CurrencyType GetBuyCurrencyType() =>
        S.GameData.GetConfig($"Currency.{CurrencyType}.RechargeCurrency", CurrencyType.Hard);

    protected string PriceKey => $"Currency.{CurrencyType}.RechargePrice";
}

/// <summary>A refill that always costs the same.</summary>
public sealed class RechargeCurrencySimpleModel(CurrencyType currencyType) : RechargeCurrencyBaseModel(currencyType)
{
    public override int GetBuyPrice() => S.GameData.GetConfig(PriceKey, 150);
}

/// <summary>A refill that costs more each time, until none was bought for a minute. Only older saves have it.</summary>
public sealed class RechargeCurrencyRisingPriceModel(CurrencyType currencyType) : RechargeCurrencyBaseModel(currencyType)
{
    private const string PriceWindow = "1m";

    [JsonProperty("N")] public int NumberTimesRecharged { get; set; }

    [JsonProperty("T")] public long StartTime { get; set; }

    public override void Recharged()
    {
        if (NumberTimesRecharged == 0)
            StartTime = ModelTimeHelpers.GetTimeNow();
        NumberTimesRecharged++;
    }

    public long GetTimeLeftToUpdate() => ModelTimeHelpers.TimeLeftInRange(StartTime, PriceWindow);

    public override void Update()
    {
        if (GetTimeLeftToUpdate() < 1)
            NumberTimesRecharged = 0;
    }

    public override int GetBuyPrice()
    {
        var prices = S.GameData.GetConfig(PriceKey, "50;100;100;150;150;200").Split(';');
        return int.Parse(prices[Math.Min(NumberTimesRecharged, prices.Length - 1)], CultureInfo.InvariantCulture);
    }
}
