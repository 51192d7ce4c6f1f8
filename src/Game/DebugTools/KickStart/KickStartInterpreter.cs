using Drovane.Model;
using Drovane.Model.Commands;

namespace Drovane.DebugTools;

/// <summary>Applies what every preset has: currencies, tutorials and the player's level.</summary>
public class KickStartInterpreter(IReadOnlyList<KickStartConfigItem> configItems)
{
    public IReadOnlyList<KickStartConfigItem> ConfigItems { get; } = configItems;

    /// <param name="preset">What the player becomes.</param>
    /// <param name="completedTutorials">If it names any, it holds over what the preset says of tutorials.</param>
    public virtual void Interpret(KickStartConfigItem preset, IReadOnlyDictionary<string, bool>? completedTutorials = null)
    {
        Run(new SetCurrencyDebugCommand(CurrencyType.Soft, preset.Soft));
        Run(new SetCurrencyDebugCommand(CurrencyType.Hard, preset.Hard));
        if (completedTutorials is { Count: > 0 })
            Run(new SkipAllTutorialsDebugCommand(completedTutorials));
        else if (preset.SkipAllTutorials)
            Run(new SkipAllTutorialsDebugCommand());

        var levels = S.PlayerModel.PlayerLevelModel;
        if (levels.GetProgressionForLevel(Math.Min(preset.PlayerLevel - 1, levels.MaxLevel)) is { } row)
            Run(new AddXpDebugCommand(row.Xp, collectRewards: false));
    }

    protected static void Run(IModelCommand command) => S.ModelCommandManager.Execute(command);
}
