using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;

namespace Drovane.Screens.Modes;

/// <summary>The rules and the prize of one trial, to play or to claim.</summary>
public sealed class TrialDetailsViewModel : ViewModelBase
{
    private readonly TrialDifficulty _difficulty;
    private readonly string? _reward;

    public TrialDetailsViewModel(int worldId, TrialDifficulty trialDifficulty, bool isClaimable, bool isCompleted)
    {
        WorldId = worldId;
        ClaimReward = isClaimable;
        _difficulty = trialDifficulty;
        _reward = TrialsModel.GetTrialData(worldId, trialDifficulty)?.Reward;
        TrialModifiers = [.. (TrialsModel.GetTrialGameplayModifiers(worldId, trialDifficulty) ?? [])
            .Where(static id => !string.IsNullOrEmpty(id)).Select(static id => new PerkItemViewModel(id))];
        PotentialRewards = S.PlayerModel.GachaModel.GetGachaRewards(_reward, GenerationType.Visualization).CreateSummaryViewModels();
        PotentialRewards.ForEach(cell => cell.MaxReached = isCompleted);
    }

    public int WorldId { get; }

    public bool ClaimReward { get; }

    public string Title => WorldsConverter.GetWorldNameNoDigits(WorldId);

    public WingPicture Picture => WingPicture.Of(WorldId);

    public Sprite? DifficultyIcon => TrialsConverters.GetTrialDifficultyIcon(_difficulty);

    public string Difficulty => TrialsConverters.GetTrialDifficultyName((int)_difficulty);

    public string DifficultyDescription => TrialsConverters.GetTrialDifficultyDescription(WorldId, (int)_difficulty);

    public List<PerkItemViewModel> TrialModifiers { get; }

    public bool HasModifiers => TrialModifiers.Count > 0;

    public List<RewardItemViewModel> PotentialRewards { get; }

    public CardAction Action => ClaimReward ? CardAction.Leading("Button.Claim", OnClaimReward) : new("Button.Play", OnPlayPressed)
    {
        Currency = CurrencyType.Energy,
        Price = TrialsModel.GetEnergyCost(WorldId),
        Succeeded = () => MainMenuView.OnGameCoreStart(WorldId, 0),
    };

    private async Task<ModelCommandErrorType> OnPlayPressed()
    {
        if (!await RunStart.PrepareAsync(WorldId))
            return ModelCommandErrorType.Error;

        S.PlayerModel.TrialsModel.CurrentTrialWorld = WorldId;
        return S.ModelCommandManager.Execute(
            new StartCoreGameCommand(WorldId, launchedFrom: WorldSelectionViewModel.TabTrials) { TrialDifficulty = _difficulty });
    }

    private void OnClaimReward()
    {
        if (S.ModelCommandManager.Execute(new ClaimTrialRewardCommand(WorldId, _difficulty, _reward)) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(callback: () => View?.Close(false), showIndividualRewards: true);
    }
}
