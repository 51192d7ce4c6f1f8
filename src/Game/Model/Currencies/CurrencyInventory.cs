using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Currencies;

/// <summary>The player's currencies. Every player has coins, gems, revivals and energy.</summary>
public sealed class CurrencyInventory : InventoryModel<CurrencyModel>
{
    private const string MaxEnergyBoost = "MaxEnergyAdd";

    /// <summary>How much the energy limit was raised for good.</summary>
    public int EnergyMaxIncrease { get; set; }

    [JsonIgnore] public int SoftAmount => GetAmount(CurrencyType.Soft);

    [JsonIgnore] public int HardAmount => GetAmount(CurrencyType.Hard);

    [JsonIgnore] public int RevivalAmount => GetAmount(CurrencyType.Revival);

    [JsonIgnore] public CurrencyModel Energy => GetOrCreate(nameof(CurrencyType.Energy));

    [JsonIgnore] public int EnergyAmount => Energy.Amount;

    public CurrencyModel? Get(CurrencyType currencyType) => Get(currencyType.ToString());

    /// <summary>The limit from the settings, what raised it for good, and what boosts add for now.</summary>
    public void SetEnergySoftLimit()
    {
        var boosts = Maybe.PlayerModel?.BoostsModel.Items.Where(boost => boost.Modifier == MaxEnergyBoost) ?? [];
        Energy.SoftLimit = EnergyConfig.SoftLimit + EnergyMaxIncrease + boosts.Sum(boost => boost.Percent * boost.Amount);
    }
}
