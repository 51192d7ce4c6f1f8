using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Shop;

/// <summary>A refill of a currency that comes back with time: a pack for a price, or a smaller one for a tea break.</summary>
public sealed class BuyRechargingCurrencyOrWatchAdViewModel : ViewModelBase
{
    public BuyRechargingCurrencyOrWatchAdViewModel(CurrencyType currencyType = CurrencyType.Energy, bool outOfCurrency = false)
    {
        CurrencyType = currencyType;
        S.ModelCommandManager.Execute(new UpdateRechargingCurrencyPricesCommand(currencyType));
        var currency = S.PlayerModel.CurrencyInventory.Get(currencyType)!;
        Purse = new(currency);
        RechargeCurrencyModel = currency.RechargeCurrencyModel!;
        BuyCurrencyPackAmount = S.GameData.GetGachaBoxFirstReward(RechargeCurrencyModel.GetGachaBox()).Amount;
        (var adItem, AdCurrencyAmount) = S.GameData.GetGachaBoxFirstReward(RechargeCurrencyModel.GetGachaBoxWithAd());
        CanWatchAd = adItem is not null;
        Title = Texts.Find(outOfCurrency ? $"Popup.BuyEnergy.OutOf{currencyType}.Title" : $"Popup.Buy{currencyType}.Title")
            ?? CurrencyConverter.GetCurrencyName(currencyType);
    }

    public CurrencyType CurrencyType { get; }

    public IRechargeCurrencyModel RechargeCurrencyModel { get; }

    public CurrencyRechargingViewModel Purse { get; }

    public string Title { get; }

    public Sprite? CurrencySprite => AssetRepositoryConverters.GetCurrency(CurrencyType);

    public Sprite? LargeSprite => AssetRepositoryConverters.FindLarge($"{CurrencyType}") ?? CurrencySprite;

    public int BuyCurrencyPackAmount { get; }

    public int AdCurrencyAmount { get; }

    public bool CanWatchAd { get; }

    public string? AdPlacement => CanWatchAd ? RechargeCurrencyModel.GetAdPlacement() : null;

    public CurrencyType PriceCurrencyType => RechargeCurrencyModel.GetBuyCurrencyType();

    public int Price => RechargeCurrencyModel.GetBuyPrice();

    public IModelCommand Command => new RechargeCurrencyCommand(CurrencyType);

    public string Origin => $"Buy{CurrencyType}";
}
