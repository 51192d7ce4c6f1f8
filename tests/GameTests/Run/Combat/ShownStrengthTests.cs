using Drovane.GameTests.Run.Perks;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Screens.Heroes;
using Drovane.Screens.Pets;

namespace Drovane.GameTests.Run.Combat;

/// <summary>What the pages say of somebody comes true in the first room.</summary>
public sealed class ShownStrengthTests
{
    private const int Plenty = 1_000_000;

    [Theory]
    [InlineData("Player", "WeaponRifle")]       // his trick is always at work
    [InlineData("Player", "WeaponUzi")]         // many weak shots
    [InlineData("Coal", "WeaponHarpoon")]       // few strong ones
    public void Heroes_hit_and_last_as_their_page_says(string heroId, string nozzle)
    {
        List<int> shown = [];
        using var room = new PerkRoom(() =>
        {
            S.PlayerModel.CharactersModel.AddCharacter(heroId)!.Level = 7;
            S.PlayerModel.CurrentCharacter = heroId;
            var gear = S.PlayerModel.EquipmentModel;
            foreach (var (id, type) in new[] { (nozzle, EquipmentType.Weapon), ("ArmorBasic", EquipmentType.Armor) })
                gear.Equip(gear.AddEquipment(id, 1), gear.FindTargetSlotIndex(type));
            shown = [.. new CharacterItemViewModel(heroId).GetStats().Select(static line => line.OldValue)];
        });

        Assert.Equal(shown, [GetFirstHit(room), room.Hero.Health!.MaximumHealth]);
    }

    [Fact]
    public void Pets_hit_as_their_page_says()
    {
        using var room = new PerkRoom();
        room.HoldFire();
        room.AddPet("Manta");

        Assert.Equal(new PetItemViewModel("Manta").Attack, GetFirstHit(room));
    }

    [Fact]
    public void After_two_levels_the_first_beetles_fall_a_shot_sooner()
    {
        using var room = new PerkRoom();
        var hero = S.PlayerModel.CharactersModel.CurrentCharacter!;
        var beetle = S.GameData.Enemies.Find(static row => row.Id == "EnemyBeetle")!.BaseHitPoints;
        beetle += beetle.ApplyPercentage(S.GameData.GetRoomData(1, 1, isEndless: false)!.EnemyHpIncrease);

        hero.Level = 1;
        var shots = CountShots();
        hero.Level = 3;

        Assert.Equal(shots - 1, CountShots());

        int CountShots() => (int)Math.Ceiling((double)beetle / new CharacterItemViewModel(hero.Id).GetStats()[0].OldValue);
    }

    private static int GetFirstHit(PerkRoom room)
    {
        Rng.Source = new Random(7);
        var health = room.AddEnemy(3f, Plenty).Health!;
        for (var i = 0; i < 200 && health.CurrentHealth == Plenty; i++)
            room.World.Step();
        return Plenty - health.CurrentHealth;
    }
}
