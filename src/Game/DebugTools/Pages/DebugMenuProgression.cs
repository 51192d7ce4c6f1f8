using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Screens.Progress;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>The player's level, his pass, badges, upgrades, trials and magic items.</summary>
public static class DebugMenuProgression
{
    private const string MostContinues = "Popup.Continue.MaxContinuesPerGame";

    [DebugMenu("Progression/Player/Add Xp", AutoClose = true)]
    public static void AddXp(long amount)
    {
        Execute(new AddXpDebugCommand(amount, collectRewards: true));
        if (Player.CoreGameModel is null)
            PlayerLevelUpView.OpenIfPlayerLeveledUp();
    }

    [DebugMenu("Progression/Player/Set Player Level", AutoClose = true)]
    public static void SetPlayerLevel(int level)
    {
        var levels = Player.PlayerLevelModel;
        if (levels.GetProgressionForLevel(Math.Min(level, levels.MaxLevel) - 1) is { } row && row.Xp > levels.Xp)
            Execute(new AddXpDebugCommand(row.Xp - levels.Xp, collectRewards: false));
    }

    [DebugMenu("Progression/Infinite Continues", AutoClose = true)]
    public static void InfiniteContinues()
    {
        S.GameData.ConfigItems.RemoveAll(item => item.Id == MostContinues);
        S.GameData.ConfigItems.Add(new() { Id = MostContinues, Value = "99" });
    }

    [DebugMenu("Progression/Seasonal Pass/Add 10 tokens", 10)]
    [DebugMenu("Progression/Seasonal Pass/Add 40 tokens", 40)]
    [DebugMenu("Progression/Seasonal Pass/Add 400 tokens", 400)]
    [DebugMenu("Progression/Seasonal Pass/Add 1000 tokens", 1000)]
    [DebugMenu("Progression/Seasonal Pass/Add 3000 tokens", 3000)]
    public static void AddTokens(int amount)
    {
        Player.SeasonalPassModel.TokensInventoryItem.Add(amount, canOverflowSoftLimit: false);
        Player.SeasonalPassModel.UpdateBonusReward();
    }

    [DebugMenu("Progression/Seasonal Pass/Collect all rewards")]
    public static void MarkPassRewardsCollected()
    {
        var pass = Player.SeasonalPassModel;
        foreach (var row in S.GameData.SeasonalPassRewards.Where(row => row.Season == pass.Season
            && row.Tokens <= pass.TokensInventoryItem.Amount))
        {
            if (row.FreeReward != "" && !pass.HasCollectedPassReward(row.Tokens, SeasonalPassTrackType.Free))
                pass.RewardCollected(row.Tokens, SeasonalPassTrackType.Free);
            if (pass.Paid && row.PaidReward != "" && !pass.HasCollectedPassReward(row.Tokens, SeasonalPassTrackType.Paid))
                pass.RewardCollected(row.Tokens, SeasonalPassTrackType.Paid);
        }
    }

    [DebugMenu("Progression/Seasonal Pass/Add debug tasks")]
    public static void AddDebugTasks()
    {
        foreach (var task in S.GameData.Achievements.Where(row => row.Type == "PassDaily"
            && !Player.SeasonalPassModel.DailyTasks.Contains(row.Id)))
        {
            Player.SeasonalPassModel.DailyTasks.Add(task.Id);
            Player.AchievementManagerModel.StartManualAchievement(task);
        }
    }

    [DebugMenu("Progression/Badges/Give All")]
    public static void GiveBadgeAll() => Array.ForEach(BadgeIds(), GiveBadge);

    [DebugMenu("Progression/Badges/Give 50 random badges")]
    public static void GiveRandomBadges()
    {
        for (var i = 0; i < 50; i++)
            GiveBadge($"{Rng.Pick(BadgeIds())}#{i}");
    }

    [DebugMenu("Progression/Badges/Give From List")]
    public static IEnumerable<DebugChoice> BadgesList() => DebugChoice.Each(BadgeIds(), GiveBadge);

    [DebugMenu("Progression/Badges/Give custom")]
    public static void GiveBadge(string id) => Player.BadgeInventory.AddItem(id, 1, -1, canOverflowSoftLimit: false);

    [DebugMenu("Progression/Magic Items/Give 1 of each", 1)]
    [DebugMenu("Progression/Magic Items/Give 25 of each", 25)]
    public static void GiveAllMagicItems(int amount) => Array.ForEach(GetMagicItems(), id => Player.AddItem(id, amount, -1));

    [DebugMenu("Progression/Magic Items/Give")]
    public static IEnumerable<DebugChoice> MagicItems() => DebugChoice.Each(GetMagicItems(), id => Player.AddItem(id, 1, -1));

    [DebugMenu("Progression/Trials/Complete All Veteran Trials", TrialDifficulty.Veteran)]
    [DebugMenu("Progression/Trials/Complete All Elite Trials", TrialDifficulty.Elite)]
    [DebugMenu("Progression/Trials/Complete All Champion Trials", TrialDifficulty.Champion)]
    public static void CompleteTrials(TrialDifficulty difficulty) => Execute(new CompleteTrialsDifficultyDebugCommand(difficulty));

    [DebugMenu("Progression/Trials/Mastery/Set Levels", AutoHierarchyGoUp = true)]
    public static void SetTrialsMasteryLevel(int trialsMasteryLevel) => Execute(new SetMasteryLevelDebugCommand(trialsMasteryLevel));

    [DebugMenu("Progression/Trials/Mastery/Reset Levels", AutoHierarchyGoUp = true)]
    public static void ResetTrialsMasteryLevel() => Execute(new ResetMasteryLevelDebugCommand());

    [DebugMenu("Progression/Upgrades/Max out", 300)]
    public static void BuyUpgrades(int most) => DebugCommand.Borrowing(CurrencyType.Soft, () =>
    {
        for (var i = 0; i < most && Player.UpgradesModel is { MaxedOut: false, IsUnlocked: true }; i++)
        {
            Execute(new LevelUpUpgradeCommandInit());
            Execute(new LevelUpUpgradeCommand());
        }
    });

    private static string[] GetMagicItems() => [.. Enum.GetNames<CurrencyType>().Where(MagicItemHelpers.IsMagicItem)];

    private static string[] BadgeIds() => [.. BadgeConverters.ListAll()];
}
