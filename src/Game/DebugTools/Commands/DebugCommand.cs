using Drovane.Model;
using Drovane.Model.Commands;

namespace Drovane.DebugTools;

/// <summary>A change that no rule of the game allows. It is refused wherever the environment has no debug menu.</summary>
public abstract class DebugCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (!S.EnvironmentConfigurationManager.ActiveConfiguration.DebugMenu)
            return ModelCommandErrorType.Error;

        Change();
        return ModelCommandErrorType.Ok;
    }

    /// <summary>Does the work with as much of a currency as there can be, and puts the amount of before back.</summary>
    internal static void Borrowing(CurrencyType currency, Action work)
    {
        var before = S.PlayerModel.CurrencyInventory.GetAmount(currency);
        Run(new SetCurrencyDebugCommand(currency, int.MaxValue));
        work();
        Run(new SetCurrencyDebugCommand(currency, before));
    }

    protected abstract void Change();

    protected static void Run(IModelCommand command) => S.ModelCommandManager.Execute(command);

    protected static void Give(string currencyId, int amount) =>
        S.PlayerModel.CurrencyInventory.AddItem(currencyId, amount, canOverflowSoftLimit: false);
}
