namespace Drovane.Model.Currencies;

/// <summary>How a currency is refilled at once, for a price or an ad.</summary>
public interface IRechargeCurrencyModel
{
    /// <summary>The player bought a refill.</summary>
    void Recharged();

    /// <summary>Lets a price that rose with each purchase come down again.</summary>
    void Update();

    string GetGachaBox();

    string GetGachaBoxWithAd();

    string GetAdPlacement();

    int GetBuyPrice();

    CurrencyType GetBuyCurrencyType();
}
