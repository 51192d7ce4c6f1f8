using Drovane.DebugTools;
using Drovane.Model;
using Drovane.Model.Commands;

namespace Drovane.GameTests.DebugTools;

public sealed class PresetTests
{
    [Theory]
    [InlineData("W2 Single Weapon", 6, 2, 1000)]
    [InlineData("No Reductions", 77, 30, 100000)]
    [InlineData("World 8", 28, 8, 100000)]
    [InlineData("Full Pockets", 30, 8, 100000)]
    [InlineData("World 55", 90, 55, 100000)]
    [InlineData("Maxed Out", 100, 1000, 100000)]
    public void A_preset_goes_as_far_as_the_tables_and_is_saved(string preset, int level, int world, int gems)
    {
        using var game = new TestGame(preset);
        game.Restart();
        var player = S.PlayerModel;
        Assert.Equal(level, player.PlayerLevelModel.Level);
        Assert.Equal(Math.Min(world, player.StoryWorldNumbers - 1), player.GetLastStoryWorldUnlockedId());
        Assert.False(player.IsWorldLocked(player.CurrentWorld));
        Assert.Equal(gems, player.CurrencyInventory.HardAmount);
        Assert.True(player.TermsAccepted);
        Assert.True(player.EquipmentModel.HasEquipped("WeaponRifle") || player.EquipmentModel.EquipmentItems.Count > 2);
        Assert.All(S.GameData.Tutorial, step => Assert.True(player.TutorialModel.HasCompleted(step.Id)));
    }

    [Fact]
    public void A_late_player_owns_everything_and_has_paid_for_nothing()
    {
        using var game = new TestGame("World 18");
        var player = S.PlayerModel;
        Assert.Equal(S.GameData.Characters.Count, player.CharactersModel.Items.Count(hero => hero is { Level: 48, Stars: 2 }));
        Assert.Equal(S.GameData.PetCharacters.Count, player.PetCharactersModel.Items.Count(pet => pet.Level == 23));
        Assert.Equal(S.GameData.Keepsakes.Count, player.KeepsakesModel.Items.Count(keepsake => keepsake.Stars == 1));
        Assert.All(player.UpgradesModel.UpgradeModels, upgrade => Assert.Equal(1, upgrade.MasteryLevel));
        Assert.InRange(player.UpgradesModel.GetNumberLevelUps(), 100, 144);
        var purse = player.CurrencyInventory;
        Assert.Equal((500000, 0), (purse.GetAmount(CurrencyType.Soft), purse.GetAmount(CurrencyType.MasteryPoint)));
    }

    [Fact]
    public void A_guild_member_is_still_one_the_next_day()
    {
        using var game = new TestGame("Guild Member");
        game.Restart(TimeSpan.FromDays(1));
        Assert.EndsWith("(staff)", S.GuildsService!.PlayerGuild?.Name);
    }

    [Fact]
    public void After_a_preset_a_players_game_refuses_debug_commands()
    {
        using var game = new TestGame("World 18", environment: "production");
        IModelCommand[] commands = [new SetCurrencyDebugCommand(CurrencyType.Hard, 1), new SetMasteryLevelDebugCommand(2)];
        Assert.All(commands, command => Assert.Equal(ModelCommandErrorType.Error, S.ModelCommandManager.Execute(command)));
        Assert.Equal(100000, S.PlayerModel.CurrencyInventory.HardAmount);
    }
}
