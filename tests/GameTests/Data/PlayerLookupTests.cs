/*
 * Tests lookups that combine the game data with the player's state: perks on offer, the devil's
 * perks, rooms of an endless event and advertised boosts. Each test fills the lists of the
 * player's own GameData and, where needed, sets the current run or the played event on the model
 * before it asks. The order of calls matters only in that all this must be in place before the
 * lookup.
 */
using Drovane.Data;
using Drovane.GameTests.Model;
using Drovane.Model.Run;

namespace Drovane.GameTests.Data;

/// <summary>Lookups whose answer depends on the player.</summary>
public sealed class PlayerLookupTests : IDisposable
{
    private readonly TestPlayer _player = new();

    private GameData Data => _player.GameData;

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// A weight holds from its world until a later entry: at world 3 Twin has its own 80, while
    /// Pair still has the 40 of world 0. Perks without a row weigh 1, and a weight of 0 stays in
    /// the list. Holding Twin uses it up and gives Pair, with the same tag, its TaggedWeight of 5.
    /// Two of Plain reach its MaxAmount, and one is enough to open Next. Grand and Owned are in no
    /// expected list.
    /// </summary>
    [Theory]
    [InlineData(0, "", "Plain1 Twin50 Pair40 Never0")]
    [InlineData(3, "", "Plain1 Twin80 Pair40 Never0 Late1")]
    [InlineData(3, "Twin", "Plain1 Pair5 Never0 Late1")]        // its tag is held; Twin itself is used up
    [InlineData(3, "Plain", "Plain1 Twin80 Pair40 Never0 Late1 Next1")]
    [InlineData(3, "Plain Plain", "Twin80 Pair40 Never0 Late1 Next1")]
    public void Perks_are_offered_by_world_and_by_what_is_held(int world, string held, string expected)
    {
        Data.Perks.AddRange(
        [
            new() { Id = "Plain", MaxAmount = 2 }, new() { Id = "Twin", MaxAmount = 1 }, new() { Id = "Pair", MaxAmount = 3 },
                new() { Id = "Never", MaxAmount = 1 },
            new() { Id = "Late", MaxAmount = 1, UnlockedAtWorld = 3 }, new() { Id = "Next", MaxAmount = 1, Dependencies = ["Plain"] },
            new() { Id = "Grand", MaxAmount = 1, Devil = true }, new() { Id = "Owned", MaxAmount = 1, InventoryLocked = true },
        ]);
        Data.PerksProbabilities.AddRange(
        [
            new() { Id = "Twin", Tag = "Two", TaggedWeight = 5, WorldWeights = { [0] = 50, [3] = 80 } },
            new() { Id = "Pair", Tag = "Two", TaggedWeight = 5, WorldWeights = { [0] = 40 } },
            new() { Id = "Never", WorldWeights = { [0] = 0 } },
        ]);
        // Dropping empty entries makes an empty text mean that nothing is held.
        List<string> current = [.. held.Split(' ', StringSplitOptions.RemoveEmptyEntries)];
        var pool = Data.GetUnlockedPerks(world, current, false, false, _player.Model.PerksInventory, null, null);
        Assert.Equal(expected, string.Join(' ', pool.Select(perk => $"{perk.Id}{perk.Weight}")));
    }

    [Fact]
    public void The_devil_has_nothing_that_the_hero_can_do_anyway()
    {
        // The hero's own perk is named here, which keeps Carbonize out of the offer.
        // SuperCarbonize stays out too, and Plain does because it is not marked Devil.
        Data.Characters.Add(new() { Id = "Coal", Perk = "Carbonize" });
        Data.Perks.AddRange([new() { Id = "Carbonize", Devil = true }, new() { Id = "SuperCarbonize", Type = "Hero perk", Devil = true },
            new() { Id = "Grand", Devil = true }, new() { Id = "Plain" }]);
        _player.Model.CoreGameModel = new CoreGameModel { CharacterId = "Coal" };
        Assert.Equal(["Grand"], Data.GetDevilPerks(1).Select(perk => perk.Id));
    }

    /// <summary>
    /// The data has rooms 0 to 4, but only 1 to 4 are repeated: room 5 is 1 again, 8 is 4 and 9 is
    /// 1, which is (room - 1) % 4 + 1. An event that is not endless has no room beyond its last.
    /// </summary>
    [Theory]
    [InlineData(true, 4, 4)]
    [InlineData(true, 5, 1)]
    [InlineData(true, 8, 4)]
    [InlineData(true, 9, 1)]
    [InlineData(false, 6, null)]
    public void An_endless_event_goes_through_its_rooms_again(bool isEndless, int room, int? expected)
    {
        Data.RoomConfigurations.AddRange(Enumerable.Range(0,
            5).Select(number => new RoomConfigurationData { WorldId = 9, RoomNumber = number }));
        Play(new() { Id = "Feast", Endless = isEndless });
        Assert.Equal(expected, Data.GetRoomData(9, room)?.RoomNumber);
    }

    /// <summary>
    /// When no boost has a weight, each gets 1. As soon as one has a weight, those without are no
    /// longer offered, so Life drops out.
    /// </summary>
    [Theory]
    [InlineData(0, "AdBoost1 Life1")]
    [InlineData(20, "AdBoost20")]
    public void Boosts_without_any_weight_are_all_as_likely(int weight, string expected)
    {
        Data.AdBoosts.AddRange([new() { Id = "AdBoost", Weight = weight },
            new() { Id = "Life", Effects = [StatModifier.ModifierTypes.ExtraLife] }]);
        Assert.Equal(expected, string.Join(' ', Data.GetUnlockedAdBoosts().Select(boost => $"{boost.Id}{boost.Weight}")));
    }

    [Fact]
    public void A_second_extra_life_is_not_offered()
    {
        Data.AdBoosts.AddRange([new() { Id = "Tea" }, new() { Id = "Life", Effects = [StatModifier.ModifierTypes.ExtraLife] }]);
        // The lookup sees the extra life through the stats of the current run, so the calculator
        // has to be put into CoreGameModel.
        var stats = new DrovaneStatsCalculator(rebuild: false);
        stats.AddStat(new StatModifier(StatModifier.ModifierTypes.ExtraLife, 1));
        _player.Model.CoreGameModel = new CoreGameModel { StatsCalculator = stats };
        Assert.Equal(["Tea"], Data.GetUnlockedAdBoosts().Select(boost => boost.Id));
    }

    /// <summary>
    /// The index starts behind the story's three worlds and grows with the difficulty: 3 + 0 = 3
    /// and 3 + 1 = 4, the last of the five effects. With a single difficulty the story's world
    /// counts instead, here 0.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 3)]
    [InlineData(2, 1, 4)]       // the last value stands for all later worlds
    [InlineData(1, 0, 0)]       // an event without difficulties follows the story
    public void Boosts_of_events_grow_with_the_difficulty(int difficulties, int difficulty, int expected)
    {
        Play(new() { Id = "Feast", Difficulties = difficulties });
        _player.Model.LiveEventsModel.Events.GetOrCreate("Feast").Difficulty = difficulty;
        _player.Config("Story.World.Numbers", 3);
        Assert.Equal(expected, RunLookups.MapAdBoostWorldIndex(new() { WorldEffects = [1, 2, 3, 4, 5] }, _player.Model));
    }

    /// <summary>
    /// Both steps are needed: the model only holds the id of the played event, and the row with its
    /// settings is found in the data.
    /// </summary>
    private void Play(LiveEventData liveEvent)
    {
        Data.LiveEvents.Add(liveEvent);
        _player.Model.LiveEventsModel.PlayedEventId = liveEvent.Id;
    }
}
