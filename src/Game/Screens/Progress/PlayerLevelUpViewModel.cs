using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Progress;

public sealed class PlayerLevelUpViewModel(int level) : ViewModelBase
{
    public int Level => level;

    public string HeroId { get; } = S.PlayerModel.CurrentCharacter;

    public IReadOnlyList<RewardItemViewModel> RewardItemViewModels { get; } = S.PlayerModel.PlayerLevelModel
        .GetLevelRewards(level) is { } text
        ? S.PlayerModel.GachaModel.GetGachaRewards(text).CreateSummaryViewModels()
        : [];

    public FeaturesData? FeatureUnlocked { get; } = FeatureSwitch.GetFeatureUnlockAtLevel(level);

    /// <summary>A switch without a name is no news for the player.</summary>
    public string? FeatureUnlockedName => FeatureUnlocked is { Enabled: true } feature ? Texts.Find("Feature." + feature.Id) : null;
}
