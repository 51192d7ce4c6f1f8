using Drovane.Model.Commands;

namespace Drovane.Model.Progression;

/// <summary>Applies the stat upgrade that was drawn and paid for.</summary>
public sealed class LevelUpUpgradeCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.UpgradesModel.ApplyDrawnUpgrade())
            return ModelCommandErrorType.Ok;

        S.Log.Error("LevelUpUpgradeCommand: upgradesModel.UpgradeToBeLeveledUp is null");
        return ModelCommandErrorType.Error;
    }
}
