using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Run;

namespace Drovane.DebugTools;

/// <summary>What the pages of the debug menu share.</summary>
internal static class DebugPage
{
    public static PlayerModel Player => S.PlayerModel;

    public static CoreGameModel CurrentRun => Player.CoreGameModel ?? throw new InvalidOperationException("No run is in progress.");

    public static void Execute(IModelCommand command) => S.ModelCommandManager.Execute(command);

    public static void Give(string currencyId, int amount) =>
        Player.CurrencyInventory.AddItem(currencyId, amount, canOverflowSoftLimit: false);

    public static bool Toggle(string preference)
    {
        var isOn = !S.PlayerPrefs.GetBool(preference);
        S.PlayerPrefs.SetBool(preference, isOn);
        S.PlayerPrefs.Save();
        return isOn;
    }
}
