using System.Text.RegularExpressions;
using Drovane.GameTests.Run.Flow;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Perks;

namespace Drovane.GameTests.Run.Perks;

/// <summary>Any perks go together, and every row of the tables can be switched on.</summary>
public sealed class AnyPerksTests
{
    private const int Handful = 30;

    // Pets and nozzles take turns, so each goes with several heroes.
    [Theory, MemberData(nameof(WholeCastTests.Heroes), MemberType = typeof(WholeCastTests))]
    public void Thirty_perks_at_random_clear_their_rooms(string hero)
    {
        var data = CastMembers.Data;
        var seed = data.Characters.FindIndex(row => row.Id == hero) + 1;
        using var game = new TestRun(seed);
        CastMembers.SelectHero(hero);
        CastMembers.SelectPet(data.PetCharacters[seed % data.PetCharacters.Count].Id, _ => true);
        var nozzles = data.Equipments.FindAll(row => row.Type == EquipmentType.Weapon);
        var gear = S.PlayerModel.EquipmentModel;
        gear.Equip(gear.AddEquipment(nozzles[seed % nozzles.Count].Id, 0), gear.FindTargetSlotIndex(EquipmentType.Weapon));
        game.Start(1);
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        var rows = S.GameData.Perks.Where(row => row is { MaxAmount: > 0, Permanent: true }
            && row.Effect is not ("NoAmmo" or "NoJump")).ToArray();
        new Random(seed).Shuffle(rows);
        foreach (var row in rows.Take(Handful))
            foreach (var id in S.GameData.GetPerkDependenciesNotYetSatisfied(row.Id, TestRun.Run!.Perks).Append(row.Id).Distinct().ToList())
                if (!TestRun.Run.Perks.Contains(id))
                    PerksManager.GetFor(null)!.AddAndEnablePerk(id, AddPerkCommand.PerkSources.Merchant);

        game.ClearRooms(4);
        Assert.Empty(game.World.Errors);
    }

    [Fact]
    public void Every_row_reaches_a_player_of_the_worlds_there_are()
    {
        using var game = new TestRun();
        var (data, lastWorld) = (S.GameData, S.PlayerModel.StoryWorldNumbers - 1);
        string[] tables = ["Characters", "Equipment", "Trials", "LiveEvents", "SeasonalPassRewards"];
        // These come by the game's own rules.
        HashSet<string> carried = ["Heal", "Devil", "Cataclysm", .. tables.SelectMany(GetWords)];
        carried.UnionWith(data.Characters.Select(hero => "Super" + hero.Perk));
        var served = data.GetDevilPerks(lastWorld, []).ConvertAll(perk => perk.Id);
        while (ServeAll(null).Concat(ServeAll("B")).Except(served).ToList() is { Count: > 0 } more)
            served.AddRange(more);

        Assert.Empty(data.Perks.Where(row => row.MaxAmount > 0).Select(row => row.Id).Except(carried).Except(served));
        Assert.Empty(data.PetPerks.Where(row => row.MaxAmount > 0).Select(row => row.Id).Except(GetWords("PetSkillTrees")));

        static IEnumerable<string> GetWords(string table) => Regex.Split(Assets.Text($"GameData/{table}")!, @"\W+");
        IEnumerable<string> ServeAll(string? side) => data.GetUnlockedPerks(lastWorld, served, false, true, null, null, side)
            .Where(perk => perk.Weight > 0).Select(perk => perk.Id);
    }

    [Fact]
    public void Only_the_twins_serve_bad_plates()
    {
        using var room = new PerkRoom();
        List<string> Served(string? side) => [.. room.Data.GetUnlockedPerks(9, [], false, true, null, null, side).Select(perk => perk.Id)];
        Assert.Contains("OddShoes", Served("B"));
        Assert.NotEmpty(Served("A"));
        Assert.Empty(Served(null).Intersect(Served("B")));
    }

    // The run remembers the moment; the next of a team may not know the trick.
    [Fact]
    public void Shots_fly_on_for_a_hero_who_cannot_stop_them()
    {
        using var room = new PerkRoom();
        room.HoldFire();
        room.Run.RoomToRoomState.StopBulletsCooldown = -100;
        var shot = room.ShootAtHero(room.AddEnemy(15f), distance: 12f);
        room.World.Run(0.5);
        Assert.True(shot.Position.X < 11f);
    }

    [Fact]
    public void The_plain_last_orders_do_not_undo_the_grand_ones()
    {
        using var room = new PerkRoom();
        room.Apply("Executioner", 6000);
        room.Take("Executioner");
        Assert.Equal(6000, room.State.ExecutionerPerkPercentage);
    }
}
