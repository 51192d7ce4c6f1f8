/*
 * Refills a currency at once, for a price or an ad, and lets risen prices fall. The public Execute
 * finds the currency and its recharge model, refuses when either is missing, and passes the model
 * to the subclass's own Execute. Both refills look up their rewards before anything is taken or
 * given, and may fill the currency beyond its soft limit.
 */
using Drovane.Model.Commands;

namespace Drovane.Model.Currencies;

/// <summary>A command on a currency that can be refilled at once.</summary>
public abstract class RechargeCommandBase(CurrencyType currencyType) : IModelCommand
{
    public CurrencyType CurrencyType { get; } = currencyType;

    /// <summary>
    /// Names the command in refusals; a subclass that doesn't override it is logged under this
    /// name.
    /// </summary>
    protected virtual string LogName => "RechargeCurrencyCommand";

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CurrencyInventory.Get(CurrencyType) is not { } currency)
            return CommandHelpers.Refuse($"{LogName}: currency {CurrencyType} not found");
        if (currency.RechargeCurrencyModel is not { } model)
            return CommandHelpers.Refuse($"{LogName}: currency {CurrencyType} cannot be recharged");

        return Execute(model);
    }

    protected abstract ModelCommandErrorType Execute(IRechargeCurrencyModel model);
}

/// <summary>Buys a refill.</summary>
public sealed class RechargeCurrencyCommand(CurrencyType currencyType) : RechargeCommandBase(currencyType)
{
    protected override ModelCommandErrorType Execute(IRechargeCurrencyModel model)
    {
        // Read once, so that the check and the payment use the same price.
        var (price, priceCurrency) = (model.GetBuyPrice(), model.GetBuyCurrencyType());
        // No exchange here: the player must hold the full price in its own currency.
        if (!Cashier.CanAfford(priceCurrency, price, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse(
                $"{LogName}: currency {CurrencyType} cannot be recharged. Not enough currency.", ModelCommandErrorType.NotEnoughCurrency);
        // Comes before the payment, so a box without rewards costs the player nothing.
        if (S.PlayerModel.GachaModel.GetGachaRewards(model.GetGachaBox()) is not { } rewards)
            return ModelCommandErrorType.Error;

        Cashier.Pay(priceCurrency, price, currencyExchangeAllowed: false);
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "recharge_currency", CurrencyType.ToString());
        // Told last, since this may raise the price, and the purchase just made was at the old
        // one.
        model.Recharged();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the refill for a watched ad. The ad service has counted the ad.</summary>
public sealed class WatchAdForRechargingCurrencyCommand(CurrencyType currencyType) : RechargeCommandBase(currencyType)
{
    protected override string LogName => "WatchAdForRechargingCurrencyCommand";

    protected override ModelCommandErrorType Execute(IRechargeCurrencyModel model)
    {
        var placement = model.GetAdPlacement();
        // A placement that isn't found gives null, which is refused just like one that is used up.
        if (S.PlayerModel.GetPlacement(placement)?.CanWatchAd() != true)
            return CommandHelpers.Refuse($"WatchAdForEnergyCommand: placement {placement} was capped.");
        if (S.PlayerModel.GachaModel.GetGachaRewards(model.GetGachaBoxWithAd()) is not { } rewards)
            return ModelCommandErrorType.Error;

        // Nothing is paid and Recharged isn't called, so a refill by ad doesn't count as a
        // purchase towards a rising price. For Energy the source reads ad_for_energy.
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, $"ad_for_{CurrencyType.ToString().ToLowerInvariant()}");
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Lets the price of a refill come down again when its time is over.</summary>
public sealed class UpdateRechargingCurrencyPricesCommand(CurrencyType currencyType) : RechargeCommandBase(currencyType)
{
    protected override ModelCommandErrorType Execute(IRechargeCurrencyModel model)
    {
        // Whether the time is over is for the model to decide, so the command itself succeeds even
        // when the price stays as it is.
        model.Update();
        return ModelCommandErrorType.Ok;
    }
}
