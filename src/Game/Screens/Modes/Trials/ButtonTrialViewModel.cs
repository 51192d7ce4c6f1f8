using Drovane.Model.Run;

namespace Drovane.Screens.Modes;

/// <summary>One difficulty of a world's trials.</summary>
public sealed class ButtonTrialViewModel(int worldId, TrialDifficulty difficulty)
{
    public TrialDifficulty Difficulty => difficulty;

    public string Title => Texts.Get($"Popup.WorldSelection.Tab.TrialDifficulty.{(int)difficulty}");

    public Sprite? DifficultyIcon => TrialsConverters.GetTrialDifficultyIcon(difficulty);

    public bool IsLocked => State == TrialDifficultyState.Locked;

    public bool IsCompleted => State == TrialDifficultyState.Completed;

    public bool IsClaimable => State == TrialDifficultyState.ClaimReward;

    private TrialDifficultyState State => S.PlayerModel.TrialsModel.GetTrialDifficultyState(worldId, difficulty);

    public void OnClick()
    {
        if (!IsLocked)
            S.ViewManager.Open<TrialDetailsView>(new TrialDetailsViewModel(worldId, difficulty, IsClaimable, IsCompleted));
    }
}
