using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Records;

namespace Drovane.Model.Progression;

/// <summary>Puts a keepsake together from its fragments.</summary>
public sealed class BuyKeepsakeCommand(string keepsakeId) : IModelCommand
{
    internal const string Tutorial = "Keepsakes";

    public string KeepsakeId { get; } = keepsakeId;

    public ModelCommandErrorType Execute()
    {
        var keepsakes = S.PlayerModel.KeepsakesModel;
        if (S.GameData.GetKeepsake(KeepsakeId) is not { } row)
            return ModelCommandErrorType.Error;
        if (!Cashier.CanAfford(row.CurrencyType, row.UnlockFragments, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"BuyKeepsakeCommand: Cannot afford: {KeepsakeId}", ModelCommandErrorType.NotEnoughCurrency);
        if (keepsakes.HasUnlocked(KeepsakeId))
            return CommandHelpers.Refuse($"BuyKeepsakeCommand: Keepsake: {KeepsakeId} already unlocked");

        keepsakes.AddKeepsake(KeepsakeId);
        Cashier.Pay(row.CurrencyType, row.UnlockFragments, currencyExchangeAllowed: true, "buy_keepsake", KeepsakeId);
        S.PlayerModel.ProgressMade();
        Tutorials.Complete(Tutorial);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives a keepsake one more star, which strengthens its bonus.</summary>
public sealed class UpgradeKeepsakeCommand(string keepsakeId) : IModelCommand
{
    public string KeepsakeId { get; } = keepsakeId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.KeepsakesModel.Get(KeepsakeId) is not { KeepsakeData: not null } keepsake)
            return CommandHelpers.Refuse($"UpgradeKeepsakeCommand: Keepsake {KeepsakeId} is not unlocked");
        if (keepsake.IsMaxStars)
            return CommandHelpers.Refuse($"UpgradeKeepsakeCommand Keepsake '{KeepsakeId}' is at max star: {keepsake.Stars}");

        var (currency, price) = (keepsake.UpgradeStarCurrencyType, keepsake.UpgradeStarCost);
        if (!Cashier.CanAfford(currency, price, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"UpgradeKeepsakeCommand: Cannot afford: {KeepsakeId}", ModelCommandErrorType.NotEnoughCurrency);

        keepsake.StarUp();
        Cashier.Pay(currency, price, currencyExchangeAllowed: true, "upgrade_keepsake", KeepsakeId);
        S.PlayerModel.ProgressMade();
        Tutorials.Complete(BuyKeepsakeCommand.Tutorial);
        return ModelCommandErrorType.Ok;
    }
}
