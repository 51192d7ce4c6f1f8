using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Achievements;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Leagues;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Shop;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Newtonsoft.Json;

namespace Drovane.Screens.Events;

/// <summary>A room to reach in an event, which pays once.</summary>
public sealed class LiveEventAchievementItemViewModel(AchievementData achievementData) : ViewModelBase
{
    public AchievementData AchievementData { get; } = achievementData;

    public string Name => Texts.Get("Popup.LiveEvent.Achievement.ClearRoom");

    public long Goal => AchievementData.Value;

    public UiSingleItemReward SingleItemReward { get; } = new(achievementData.GachaBox.Split(';')[0]);

    public bool Completed => S.PlayerModel.AchievementManagerModel.IsAchievementCompleted(AchievementData.Id);

    public bool Collected => S.PlayerModel.AchievementManagerModel.IsAchievementCollected(AchievementData.Id);

    /// <summary>It has the limelight, just after it was reached.</summary>
    public bool IsCollecting { get; set; }

    public float Size => IsCollecting ? 1.3f : 1f;

    public void Collect()
    {
        if (!Completed || S.ModelCommandManager.Execute(new CollectAchievementCommand(AchievementData.Id, true)) != ModelCommandErrorType.Ok)
            return;

        OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showRewardsView: false);
        S.PlayerModel.BlackboardModel.IncreaseCounter("CollectEventOneTimeReward", 1);
    }
}
