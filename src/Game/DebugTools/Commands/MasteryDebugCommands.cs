using Drovane.Model;
using Drovane.Model.Progression;

namespace Drovane.DebugTools;

/// <summary>The points come back, and the gems that it costs are lent.</summary>
public sealed class ResetMasteryLevelDebugCommand : DebugCommand
{
    protected override void Change()
    {
        Borrowing(CurrencyType.Hard, static () =>
        {
            foreach (var upgrade in S.PlayerModel.UpgradesModel.UpgradeModels.FindAll(upgrade => upgrade.MasteryLevel > 0))
                Run(new MasteryResetCommand(upgrade));
        });
    }
}

/// <summary>Costs and returns nothing. It stops at the last level that there is.</summary>
public sealed class SetMasteryLevelDebugCommand(int masteryLevel) : DebugCommand
{
    public int MasteryLevel { get; set; } = masteryLevel;

    protected override void Change() => Borrowing(CurrencyType.Hard, () => Borrowing(CurrencyType.MasteryPoint, SetAll));

    private void SetAll()
    {
        Run(new ResetMasteryLevelDebugCommand());
        foreach (var upgrade in S.PlayerModel.UpgradesModel.UpgradeModels)
            for (var level = 0; level < MasteryLevel && !upgrade.IsMaxMasteryLevel; level++)
                Run(new MasteryUpgradeCommand(upgrade));
    }
}
