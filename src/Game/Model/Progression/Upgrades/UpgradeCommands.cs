using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.Progression;

/// <summary>Pays the next step of the ladder and draws the upgrade that it raises. The screen then reveals it.</summary>
public sealed class LevelUpUpgradeCommandInit : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var upgrades = S.PlayerModel.UpgradesModel;
        // One paid for earlier still waits to be revealed.
        if (upgrades.UpgradeToBeLeveledUp is not null)
            return ModelCommandErrorType.Ok;
        if (upgrades.CurrentLevelEconomy is not { } step)
            return CommandHelpers.Refuse("LevelUpUpgradeCommand: currentLevelEconomy is null");
        if (!upgrades.IsUnlocked)
            return CommandHelpers.Refuse("LevelUpUpgradeCommand: currentLevelEconomy is not unlocked. "
                + $"UgradeNumber = {step.UpgradeNumber}, playerLevel = {S.PlayerModel.PlayerLevelModel.Level}");
        if (upgrades.MaxedOut || upgrades.DrawUpgrade(step) is not { } drawn)
            return CommandHelpers.Refuse("LevelUpUpgradeCommand: you are maxed out.");
        if (!Cashier.CanAfford(CurrencyType.Soft, step.Price, currencyExchangeAllowed: true))
            return CommandHelpers.Refuse(
                $"LevelUpUpgradeCommand: cannot afford. UgradeNumber = {step.UpgradeNumber}, price = {step.Price} ",
                ModelCommandErrorType.NotEnoughCurrency);

        upgrades.UpgradeToBeLeveledUp = drawn;
        Cashier.Pay(CurrencyType.Soft, step.Price, currencyExchangeAllowed: true, "levelup_upgrade", drawn,
            $"{upgrades.GetUpgrade(drawn)?.Level ?? 0}");
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Applies the stat upgrade that was drawn and paid for.</summary>
public sealed class LevelUpUpgradeCommand : IModelCommand
{
    public ModelCommandErrorType Execute() => S.PlayerModel.UpgradesModel.ApplyDrawnUpgrade()
        ? ModelCommandErrorType.Ok
        : CommandHelpers.Refuse("LevelUpUpgradeCommand: upgradesModel.UpgradeToBeLeveledUp is null");
}

/// <summary>Buys the next step of an upgrade's mastery.</summary>
public sealed class MasteryUpgradeCommand(UpgradeItemModel upgradeItem) : IModelCommand
{
    public UpgradeItemModel UpgradeItem { get; } = upgradeItem;

    public ModelCommandErrorType Execute()
    {
        if (UpgradeItem.GetUpgradeMasteryEconomyData() is not { } step
            || !Cashier.CanAfford(UpgradeItem.MasteryCurrencyType, step.Price, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"ModelCommandErrorType: Cannot afford to Upgrade Mastery for UpgradeItem {UpgradeItem.Id}",
                ModelCommandErrorType.NotEnoughCurrency);

        Cashier.Pay(UpgradeItem.MasteryCurrencyType, step.Price, currencyExchangeAllowed: true, "upgrade_mastery_level", UpgradeItem.Id);
        UpgradeItem.UpgradeMastery();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Takes an upgrade's mastery back for gems and returns its points.</summary>
public sealed class MasteryResetCommand(UpgradeItemModel upgradeItem) : IModelCommand
{
    private const string Action = "reset_mastery_points";

    /// <summary>In gems.</summary>
    public static int Cost => S.GameData.GetConfig("MasteryLevel.Reset", 100);

    public UpgradeItemModel UpgradeItem { get; } = upgradeItem;

    public ModelCommandErrorType Execute()
    {
        if (UpgradeItem.MasteryLevel == 0)
            return CommandHelpers.Refuse($"MasteryResetCommand: Can't reset mastery with level 0. '{UpgradeItem.Id}'");

        var price = Cost;
        if (!Cashier.CanAfford(CurrencyType.Hard, price, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"MasteryResetCommand: not enough currency. '{UpgradeItem.Id}'",
                ModelCommandErrorType.NotEnoughCurrency);

        var points = S.GameData.UpgradeMasteryEconomy.Take(UpgradeItem.MasteryLevel).Sum(row => row.Price);
        if (points > 0)
            CommandHelpers.GrantAndShow(
                S.PlayerModel.GachaModel.GetGachaRewards($"{UpgradeItem.MasteryCurrencyType}:{points}"), canOverflowSoftLimit: true,
                    Action);
        UpgradeItem.ResetMastery();
        Cashier.Pay(CurrencyType.Hard, price, currencyExchangeAllowed: false, Action, UpgradeItem.Id);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Starts the boost of all upgrades, or lets it last longer. The ad for it was watched.</summary>
public sealed class BuyUpgradesBoostCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.UpgradesModel.AddBoost();
        return ModelCommandErrorType.Ok;
    }
}
