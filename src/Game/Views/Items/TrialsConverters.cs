using Drovane.Model.Run;

namespace Drovane.Views;

public static class TrialsConverters
{
    [Converter]
    public static Sprite? GetTrialDifficultyIcon(TrialDifficulty difficulty) =>
        AssetRepositoryConverters.Find($"TrialDifficulty{difficulty}");

    [Converter]
    public static string GetTrialDifficultyName(int difficulty) => Texts.Get($"Popup.TrialsDetail.TrialDifficulty.{difficulty}");

    public static string GetTrialDifficultyDescription(int worldId, int difficulty) =>
        TrialsModel.GetTrialData(worldId, (TrialDifficulty)difficulty) is { } row
            ? Texts.Get("Popup.TrialsDetail.TrialDifficulty.Description{attack}{health}." + difficulty,
                row.EnemyDamageModifier / 100, row.EnemyHealthModifier / 100)
            : "";
}
