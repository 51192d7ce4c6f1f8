using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.Run;

/// <summary>Takes one of the things on offer.</summary>
public sealed class GauntletSelectChoiceCommand(string itemId) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (Maybe.PlayerModel?.CoreGameModel is not { GauntletRunModel.HasPendingChoices: true } run
            || !GauntletHelpers.IsGauntletEvent(run))
            return ModelCommandErrorType.Error;

        GauntletHelpers.ApplyChoice(run, itemId);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Pays for another offer. Class-wide, what the button shows.</summary>
public sealed class RerollGauntletChoicesCommand : IModelCommand
{
    public static bool HasRerollToken => S.PlayerModel.CurrencyInventory.HasItem(nameof(CurrencyType.GauntletReroll));

    public static CurrencyType CurrencyType => HasRerollToken ? CurrencyType.GauntletReroll : CurrencyType.Hard;

    public static int Price => HasRerollToken ? 1 : GetPaidPrice();

    public static int GetPaidPrice() => RerollPerksCommand.GetPrice(S.PlayerModel.CoreGameModel?.GauntletRunModel?.RerollsUsed ?? 0);

    public ModelCommandErrorType Execute()
    {
        if (Maybe.PlayerModel?.CoreGameModel is not { GauntletRunModel: { HasPendingChoices: true } gauntlet } run)
            return ModelCommandErrorType.Error;

        var (currency, price) = (CurrencyType, Price);
        if (!Cashier.CanAfford(currency, price, currencyExchangeAllowed: false))
            return ModelCommandErrorType.NotEnoughCurrency;
        if (GauntletHelpers.BuildChoices(run, gauntlet.PendingChoiceRoomNumber) is not { Count: > 0 } choices)
            return ModelCommandErrorType.Error;

        Cashier.Pay(currency, price, currencyExchangeAllowed: false, "gauntlet_reroll", $"{gauntlet.PendingChoiceRoomNumber}");
        gauntlet.PendingChoices = choices;
        gauntlet.RerollsUsed++;
        return ModelCommandErrorType.Ok;
    }
}
