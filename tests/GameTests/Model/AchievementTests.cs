using Drovane.Data;
using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.GameTests.Model;

public sealed class AchievementTests : IDisposable
{
    private readonly TestPlayer _player = new();
    private readonly AchievementManagerModel _achievements;

    public AchievementTests()
    {
        _achievements = _player.Model.AchievementManagerModel;
        _player.Add<IModelCommandManager>(new ModelCommandManagerOffline());
    }

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Each_achievement_opens_the_next_and_pays_once()
    {
        _player.Box("Purse", "Soft", 50);
        Add(new AchievementData { Id = "First", BlackBoard = "Kills", Comparison = ">=", Value = 3, GachaBox = "Purse" });
        Add(new AchievementData
        {
            Id = "Second", BlackBoard = "Kills", Comparison = ">=", Value = 5, LockedBy = "First", AutoCollect = true, GachaBox = "Purse",
        });
        Kill(4);
        Assert.Equal(["First"], _achievements.AchievementsActive);
        Kill(5);
        Assert.Equal(["First"], _achievements.AchievementsCompleted);
        Assert.Equal(["Second"], _achievements.AchievementsActive);

        Kill(0);
        Assert.Equal(["Second"], _achievements.AchievementsCollected);
        Assert.Equal(["First", "Second"], _achievements.AchievementsJustCompleted);
        Assert.Equal(ModelCommandErrorType.Ok, new CollectAchievementCommand("First", storeInLastGachaResult: false).Execute());
        Assert.Equal(ModelCommandErrorType.Error, new CollectAchievementCommand("First", storeInLastGachaResult: false).Execute());
        Assert.Equal(100, _player.Model.CurrencyInventory.SoftAmount);
    }

    [Fact]
    public void What_pays_by_itself_hides_no_other_reward()
    {
        _player.Box("Purse", "Soft", 50);
        var row = new AchievementData { Id = "Old", BlackBoard = "Kills", Comparison = ">=", Value = 1, GachaBox = "Purse" };
        Add(row);
        Kill(1);
        Kill(1);
        Assert.Equal(["Old"], _achievements.AchievementsCompleted);

        // The table changes, and the player has just opened a chest.
        row.AutoCollect = true;
        _player.Model.GachaModel.LastGachaResult = new RewardListModel { Rewards = [new("Hard", -1, 5)] };
        Kill(0);
        Assert.Equal(["Old"], _achievements.AchievementsCollected);
        Assert.Equal(["Hard", "Soft"], _player.Model.GachaModel.LastGachaResult!.Rewards.Select(reward => reward.Id));
        Assert.Equal(50, _player.Model.CurrencyInventory.SoftAmount);
    }

    [Fact]
    public void Tasks_count_from_their_start_and_stand_still_while_paused()
    {
        Add(new AchievementData
        {
            Id = "Task", Type = "PassDaily", LockedBy = "Manual", BlackBoard = "Kills", Comparison = ">=", Value = 10,
                RecordStartValue = true,
        });
        Kill(12);
        Assert.Empty(_achievements.AchievementsActive);

        _achievements.StartManualAchievementOfType("PassDaily");
        Kill(8);
        Assert.Equal(8, _achievements.GetProgress(_achievements.GetAchievementData("Task")!));
        _achievements.PauseAchievementOfType("PassDaily");
        Kill(50);
        Assert.Equal(8, _achievements.GetProgress(_achievements.GetAchievementData("Task")!));
        Assert.Empty(_achievements.AchievementsCompleted);

        _achievements.ResetAchievementOfType("PassDaily");
        _achievements.StartManualAchievement("Task");
        Kill(10);
        Assert.Equal(["Task"], _achievements.AchievementsCompleted);
    }

    [Fact]
    public void Progress_is_told_when_it_changes()
    {
        var told = new List<int>();
        _achievements.OnAchievementProgress += (_, _, progress, _) => told.Add(progress);
        Add(new AchievementData { Id = "Tracked", BlackBoard = "Kills", Comparison = ">=", Value = 5, TrackProgress = true });
        foreach (var kills in new[] { 1, 0, 2, 9 })
            Kill(kills);
        Assert.Equal([1, 3, 5], told);
    }

    [Theory]
    [InlineData("==", 1, true)]
    [InlineData(">", 1, false)]
    [InlineData("<=", 0, false)]
    [InlineData("<", 2, true)]
    [InlineData("~", 1, false)]
    public void Switches_count_as_one(string comparison, int value, bool expected)
    {
        _player.Model.BlackboardModel.SetToggle("Rated", true);
        var row = new AchievementData { Id = "Rate", BlackBoard = "Rated", Comparison = comparison, Value = value };
        Assert.Equal(expected, _achievements.IsAchievementCompleted(_player.Model, row));
    }

    private void Add(AchievementData row) => _player.GameData.Achievements.Add(row);

    private void Kill(int enemies) => S.ModelCommandManager.Execute(new IncreaseBlackboardCounterCommand("Kills", enemies));
}
