using Drovane.Data;
using Drovane.GameTests.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Conditions;
using Drovane.Model.Progression;

namespace Drovane.GameTests.Model;

/// <summary>The player's rules on the tables that the game ships with.</summary>
public sealed class ShippedGameTests
{
    [Fact]
    public void A_slot_that_does_not_exist_is_refused()
    {
        using var game = new PlayedRun();
        var uid = game.Player.Model.EquipmentModel.AddEquipment(game.Player.GameData.Equipments[0].Id, 0);
        Assert.Equal(ModelCommandErrorType.Error, PlayedRun.Do(new EquipItemCommand(uid, slotIndex: 6)));
    }

    // Chests on a world's bar, goals on an event's card, tasks of the season: no screen pays any others.
    [Fact]
    public void Every_achievement_pays_somewhere_or_by_itself()
    {
        using var game = new PlayedRun();
        Assert.Empty(game.Player.GameData.Achievements.Where(row => !row.AutoCollect && !row.Type.StartsWith("World")
            && !row.Type.StartsWith("Pass"))
            .Select(row => row.Id));
    }

    [Fact]
    public void An_old_hand_is_spared_the_tutorials_of_what_they_know()
    {
        using var game = new PlayedRun();
        game.Player.Model.ModelVersion = "1.16.0";
        game.Player.Model.PlayerLevelModel.Level = 60;
        game.Restart();
        Assert.True(game.Player.Model.TutorialModel.HasCompleted("Gears"));
    }

    [Fact]
    public void A_new_player_starts_without_a_complaint()
    {
        using var player = new TestPlayer(SheetDocument.Read<GameData>(name => Assets.Text($"GameData/{name}")));
        var errors = new List<string>();
        void Note(Engine.LogLevel level, string text)
        {
            if (level == Engine.LogLevel.Error)
                errors.Add(text);
        }

        Log.Add(Note);
        player.Model.InitializeNewPlayerModel();
        player.Model.StartSession("5.1.0");
        foreach (var box in player.GameData.GachaBoxes.Select(row => row.Id).Distinct())
            player.Model.AddRewards(player.Model.GachaModel.GetGachaRewards(box));
        foreach (var condition in player.GameData.ShopItems.Select(row => row.AvailableCondition)
            .Concat(player.GameData.LiveEvents.Select(row => row.Condition)))
            Condition.Evaluate(condition, trueIfConditionEmpty: true);
        player.Model.PlayerLevelModel.AddXp(1_000_000);
        player.Model.AchievementManagerModel.UpdateAchievementsActive(player.Model);
        Log.Remove(Note);
        Assert.Empty(errors);
        Assert.True(player.Model.CurrencyInventory.HardAmount > 0);
    }
}
