using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.Run;

public sealed class GauntletTests : IDisposable
{
    private readonly SmallRun _game = new(world: 9000, rooms: 40);

    public GauntletTests()
    {
        _game.Model.CharactersModel.Items[0].Level = 40;
        _game.Model.CharactersModel.Items[0].Stars = 7;
        _game.Data.Characters.AddRange(
        [
            new() { Id = "Player", BaseHitPoints = [500], BaseDamage = [10] },
            new() { Id = "Coal", Tier = "A", Perk = "Hot", BaseHitPoints = [700], BaseDamage = [20] },
            new() { Id = "Ash", Tier = "S", Perk = "Cold", BaseHitPoints = [900], BaseDamage = [20] },
        ]);
        _game.Data.Perks.AddRange(
        [
            new() { Id = "Hot", Dependencies = ["Warm"] }, new() { Id = "Warm" }, new() { Id = "SuperHot" }, new() { Id = "Cold" },
                new() { Id = "SuperCold" },
            new() { Id = "Wet" },
        ]);
        _game.Data.Equipments.AddRange(
        [
            new() { Id = "Tap" }, new() { Id = "Hose" }, new() { Id = "Pump" }, new() { Id = "Cannon", Tier = "S" },
            new() { Id = "Coat", Type = EquipmentType.Armor, Perks = ["Wet"] }, new() { Id = "Ring", Type = EquipmentType.Gear },
        ]);
        _game.AddEvent(new() { Id = "Dare", Category = "gauntlet", WorldId = 9000 });
        _game.AddRooms(9500, 0);
        foreach (var world in new[] { 7000, 7100, 7200, 7300, 7400, 7500, 7600, 7900 })
            _game.AddRooms(world, 0);
        Assert.Equal(ModelCommandErrorType.Ok, _game.Start(start => start.LiveEventId = "Dare"));
    }

    private CoreGameModel Run => _game.Run;

    private GauntletRunModel Gauntlet => Run.GauntletRunModel!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, "Weapon Weapon Weapon")]
    [InlineData(1, "")]
    [InlineData(6, "Armor")]
    [InlineData(10, "")]            // nothing to improve yet
    public void Rooms_offer_what_is_missing(int room, string expected)
    {
        Assert.Equal(expected != "", GauntletHelpers.EnsurePendingChoicesForRoom(Run, room));
        Assert.Equal(expected, string.Join(' ', Gauntlet.PendingChoices.Select(choice => choice.SlotType)));
        Assert.All(Gauntlet.PendingChoices, choice => Assert.Equal("B", choice.Tier));
        Assert.Distinct(Gauntlet.PendingChoices.Select(choice => choice.ItemId));
    }

    [Fact]
    public void Who_starts_the_game_again_in_the_first_room_gets_no_second_weapon()
    {
        GauntletHelpers.EnsurePendingChoicesForRoom(Run, 0);
        Choose(GauntletSlotType.Weapon, "Hose");
        Assert.False(GauntletHelpers.EnsurePendingChoicesForRoom(Run, 0));
    }

    [Fact]
    public void Chosen_things_are_as_strong_as_the_players_best()
    {
        Choose(GauntletSlotType.Hero, "Coal");
        Assert.Equal(("Coal", "Hot"), (Run.CharacterId, Run.StartingPerk));
        Assert.Equal(["Hot", "Warm"], Run.Perks);
        Assert.Equal((40, 7), (Run.CharacterModel!.Level, Run.CharacterModel.Stars));
        Assert.Equal(700, Run.RoomToRoomState.Health);

        // Later heroes bring what they have more, and lose what only the last one had.
        Run.CurrentRoomNumber = 10;
        Run.RoomToRoomState.Health = 300;
        Run.Perks.Add("SuperHot");
        Choose(GauntletSlotType.Hero, "Ash");
        // In this order, or the plain trick would undo the grand one.
        Assert.Equal(["Cold", "SuperCold"], Run.Perks);
        Assert.Equal(500, Run.RoomToRoomState.Health);

        Choose(GauntletSlotType.Armor, "Coat");
        Assert.Contains("Wet", Run.Perks);
        _game.Data.Equipments.Add(new() { Id = "Robe", Type = EquipmentType.Armor });
        Choose(GauntletSlotType.Armor, "Robe");
        Assert.DoesNotContain("Wet", Run.Perks);
    }

    [Fact]
    public void Another_offer_costs_a_token_or_more_and_more_gems()
    {
        _game.Model.CurrencyInventory.AddItem("GauntletReroll", 1, canOverflowSoftLimit: true);
        _game.Model.CurrencyInventory.AddItem("Hard", 250, canOverflowSoftLimit: true);
        GauntletHelpers.EnsurePendingChoicesForRoom(Run, 0);
        var results = Enumerable.Range(0, 3).Select(_ => SmallRun.Do(new RerollGauntletChoicesCommand())).ToList();
        Assert.Equal([ModelCommandErrorType.Ok, ModelCommandErrorType.Ok, ModelCommandErrorType.NotEnoughCurrency], results);
        Assert.Equal(50, _game.Model.CurrencyInventory.HardAmount);
        Assert.All(Gauntlet.PendingChoices, choice => Assert.Equal(GauntletSlotType.Weapon, choice.SlotType));
    }

    [Fact]
    public void Rooms_come_from_three_castles_the_dark_one_and_the_last_boss()
    {
        var worlds = Run.RoomList.Select(level => int.Parse(level.Split('_')[1])).ToList();
        Assert.Equal(40, worlds.Count);
        Assert.Equal(5, worlds.Distinct().Count());
        Assert.Single(worlds[..11].Distinct());
        Assert.All(worlds[31..39], world => Assert.Equal(7900, world));
        Assert.Equal(9500, worlds[39]);
    }

    private void Choose(GauntletSlotType slot, string id)
    {
        Gauntlet.PendingChoices = [new() { SlotType = slot, ItemId = id, Tier = "B" }];
        Assert.Equal(ModelCommandErrorType.Ok, SmallRun.Do(new GauntletSelectChoiceCommand(id)));
        Assert.False(Gauntlet.HasPendingChoices);
    }
}
