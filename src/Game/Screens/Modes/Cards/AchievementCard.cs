using Drovane.Data;
using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Modes;

/// <summary>A chest on a world's bar, with the piece of the bar that leads to it.</summary>
public sealed class AchievementCard(WingCard wing, AchievementData row, int previousAchievementGoal)
{
    public int Goal => row.Value;

    /// <summary>The last one is the valve.</summary>
    public string Icon => Goal >= wing.NumberLevels ? "Glyphs/Valve" : "Glyphs/Chest";

    public bool AchievementCanCollect => S.PlayerModel.AchievementManagerModel.IsAchievementCompleted(row.Id);

    public bool AchievementIsCollected => S.PlayerModel.AchievementManagerModel.IsAchievementCollected(row.Id);

    public float ProgresssBar => AchievementCanCollect || AchievementIsCollected ? 1f
        : Math.Clamp((float)(wing.BestRoom - previousAchievementGoal) / Math.Max(1, Goal - previousAchievementGoal), 0f, 1f);

    public string Tooltip => field ??= Texts.Title(row.NameWithExtraData()) + string.Concat(
        S.PlayerModel.GachaModel.GetGachaRewards(row.GachaBox, GenerationType.Visualization).CreateSummaryViewModels()
            .Select(static reward => "<br>" + (reward.AmountText is { Length: > 0 } amount ? $"{amount} × {reward.Name}" : reward.Name)));

    public void OnClick()
    {
        if (AchievementCanCollect
            && S.ModelCommandManager.Execute(new CollectAchievementCommand(row.Id,
                storeInLastGachaResult: true)) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(callback: RewardsClosed);
    }

    private void RewardsClosed() => (wing.Screen?.View as WorldSelectionView)?.RewardClosed(wing).WrapErrors();
}
