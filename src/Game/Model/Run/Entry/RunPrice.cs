using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.Run;

/// <summary>What a run costs: energy, and in castles a key.</summary>
internal readonly record struct RunPrice(int Energy, CurrencyType KeyCurrency, int Keys)
{
    private const string Action = "start_game";

    /// <summary>Events have a price of their own, whatever world they are in.</summary>
    public static RunPrice Of(int worldId, LiveEventData? liveEvent)
    {
        var price = new RunPrice(StartCoreGameCommand.GetEnergyToStart(worldId), CurrencyType.None, 0);
        if (ElementalTowersModel.GetTowerData(worldId) is { } tower)
        {
            var towers = S.PlayerModel.ElementalTowersModel;
            var keys = towers.GetTowerModel(worldId)?.GetStartRunKeyCost(tower) ?? 1;
            price = new RunPrice(towers.GetEnergyCost(worldId), keys > 0 ? tower.CurrencyType : CurrencyType.None, keys);
        }

        return liveEvent is null ? price : price with { Energy = liveEvent.EnergyCost };
    }

    public ModelCommandErrorType Check()
    {
        if (!Cashier.CanAfford(CurrencyType.Energy, Energy, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"StartCoreGame: not enough energy: {S.PlayerModel.CurrencyInventory.EnergyAmount} / {Energy}",
                ModelCommandErrorType.NotEnoughCurrency);
        if (!Cashier.CanAfford(KeyCurrency, Keys, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"StartCoreGame: not enough of currency {KeyCurrency}", ModelCommandErrorType.NotEnoughCurrency);
        return ModelCommandErrorType.Ok;
    }

    public void Pay(int worldId)
    {
        if (Energy != 0)
        {
            // While energy is endless, runs take none.
            var isTaken = S.PlayerModel.CurrencyInventory.Energy.RechargingTimerModel?.IsInfinite() != true;
            S.PlayerModel.EnergyRefundable = isTaken ? Energy : 0;
            Cashier.Pay(CurrencyType.Energy, Energy, currencyExchangeAllowed: false, Action, $"{worldId}");
        }

        if (KeyCurrency != CurrencyType.None && Keys != 0)
            Cashier.Pay(KeyCurrency, Keys, currencyExchangeAllowed: false, Action, $"{worldId}");
    }
}
