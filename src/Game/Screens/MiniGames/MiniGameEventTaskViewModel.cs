using Drovane.Model.Commands;
using Drovane.Model.MiniGames;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.MiniGames;

/// <summary>A task of the cycle, with the tier that the player works on.</summary>
public sealed class MiniGameEventTaskViewModel(MiniGameEventTaskModel task) : ViewModelBase
{
    public MiniGameEventTaskModel TaskModel => task;

    public string Name { get; } = Texts.Get($"Popup.MiniGameEvent.Task.{task.Type}");

    public string Icon => task.Type switch
    {
        MiniGameEventTaskTypes.Ad => "Glyphs/Kettle",
        MiniGameEventTaskTypes.OpenGacha => "Glyphs/Trunk",
        MiniGameEventTaskTypes.PlayTitan => "Glyphs/Trophy",
        MiniGameEventTaskTypes.DailyLogin => "Glyphs/Calendar",
        MiniGameEventTaskTypes.DefeatPiggy => "Glyphs/PotOfCoins",
        MiniGameEventTaskTypes.PlayWeeklyEvent => "Glyphs/Swords",
        MiniGameEventTaskTypes.SpendEnergy => "Glyphs/Bolt",
        MiniGameEventTaskTypes.PlayWorlds => "Glyphs/Boot",
        MiniGameEventTaskTypes.SpendGems => "Glyphs/Gem",
        MiniGameEventTaskTypes.PlayBossDungeon => "Glyphs/Guests",
        MiniGameEventTaskTypes.DefeatBossCampaign => "Glyphs/Crown",
        MiniGameEventTaskTypes.KillEnemyCampaign => "Glyphs/Skull",
        MiniGameEventTaskTypes.OpenKeepsakeCrate => "Glyphs/Hatbox",
        MiniGameEventTaskTypes.FuseEquipment => "Glyphs/Hammer",
        _ => "Glyphs/Target",
    };

    public string Tier => Texts.Get("Generic.Tier{Num}", Math.Min(task.CurrentTier + 1, task.MaxTier));

    public int TargetValue => task.CurrentTarget;

    public int CurrentValue => task.Progress;

    public float Progress => task.CurrentTarget > 0 ? (float)task.Progress / task.CurrentTarget : 1f;

    public string ProgressText => $"{Math.Min(task.Progress, task.CurrentTarget)} / {task.CurrentTarget}";

    public bool IsMaxedOut => task.IsAtMaxTier;

    public bool CanCollect => task.CanClaimReward;

    public bool ShowAdButton => IsAd && !IsMaxedOut && !CanCollect;

    public bool IsAdButtonEnabled => ShowAdButton && S.PlayerModel.GetPlacement(AdPlacement) is { ImpressionsLeft: > 0 };

    public string AdPlacement => task.AdPlacement;

    public string Palette => CanCollect ? "stripGold" : "";

    /// <summary>What this tier pays.</summary>
    public UiSingleItemReward SingleItemReward { get; } = new(task.Reward);

    private bool IsAd => task.Type == MiniGameEventTaskTypes.Ad;

    public override void Update() => SingleItemReward.UpdateReward(task.Reward);

    public void Collect()
    {
        var tier = task.CurrentTier;
        if (!CanCollect || S.ModelCommandManager.Execute(new CollectMiniGameEventTaskCommand(task)) != ModelCommandErrorType.Ok)
            return;

        MiniGameEventFeatureEngagement.TaskUse(task, tier);
        OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showRewardsView: false);
    }

    public void OnAdWatched()
    {
        S.ModelCommandManager.Execute(new CountMiniGameEventAdCommand(task.MiniGameEventModelType));
        MiniGameEventFeatureEngagement.TaskWatchAd(task);
    }
}
