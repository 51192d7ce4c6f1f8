using Drovane.Model.Progression;

namespace Drovane.Screens.Progress;

/// <summary>The tag of a group of levels.</summary>
public sealed record LevelGroupViewModel(int Group)
{
    private const int MostTabsWithWords = 4;
    private const int MostWideTabs = 5;

    public bool CanCollect => S.PlayerModel.PlayerProgressionLevelRewardsModel.CanCollectAnyRewardInLevelGroup(Group);

    /// <summary>Six take no more room than five.</summary>
    public float Width => GetNumberOfVisibleTabs() switch { > MostWideTabs => 132f, > MostTabsWithWords => 160f, _ => 200f };

    public string Text
    {
        get
        {
            var range = $"{PlayerProgressionLevelRewardsModel.GetHighAndLow(Group, out var high)}–{high}";
            return GetNumberOfVisibleTabs() > MostTabsWithWords
                ? range
                : Texts.Get("Popup.ProgressionRewards.Levels{LevelRange}", $" {range} ");
        }
    }

    public static int GetNumberOfVisibleTabs() =>
        Enumerable.Range(0, PlayerProgressionLevelRewardsModel.GetNumberOfLevelGroups()).Count(ShowTab);

    /// <summary>A group shows once the one before it is through.</summary>
    private static bool ShowTab(int group)
    {
        PlayerProgressionLevelRewardsModel.GetHighAndLow(group - 1, out var high);
        return PlayerProgressionLevelRewardsModel.HasReachedLevel(high);
    }
}
