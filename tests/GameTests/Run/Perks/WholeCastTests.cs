using Drovane.GameTests.Run.Flow;
using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Perks;

namespace Drovane.GameTests.Run.Perks;

public sealed class WholeCastTests
{
    public static TheoryData<string> Heroes => [.. CastMembers.Data.Characters.Select(hero => hero.Id)];

    [Theory, MemberData(nameof(Heroes))]
    public void Hero_and_pet_clear_their_rooms_with_all_they_can_learn(string hero)
    {
        var data = CastMembers.Data;
        var pet = data.PetCharacters[data.Characters.FindIndex(row => row.Id == hero) % data.PetCharacters.Count].Id;
        using var game = Begin(hero, pet);
        if (S.GameData.GetPerk("Super" + TestRun.Run!.StartingPerk) is { } super)
            Assert.True(PerksManager.GetFor(null)!.AddAndEnablePerk(super.Id, AddPerkCommand.PerkSources.Merchant));

        game.ClearRooms(3);
        Assert.Equal((hero, pet), (TestRun.Run.CharacterId, TestRun.Run.PetCharacterId));
        Assert.Empty(game.World.Errors);
    }

    [Fact]
    public void Bess_climbs_out_of_her_broken_boiler_and_fights_on()
    {
        using var game = Begin("MechaArmor", "Dog");
        game.ClearRooms(1);
        game.World.Until(() => TestRun.Room is { Enemies.Count: > 0 } && DrovaneLevelManager.Player is { Health.Invulnerable: false });
        var bess = DrovaneLevelManager.Player!;
        bess.Health!.Damage(1_000_000, TestRun.Room!.Enemies[0].Object);
        game.World.Until(() => bess.Require<CharacterSwitchModel>().CurrentIndex == 1, 5);

        game.ClearRooms(3);
        Assert.Equal(1, DrovaneLevelManager.Player!.Require<CharacterSwitchModel>().CurrentIndex);
        Assert.Empty(game.World.Errors);
    }

    [Fact]
    public void Bichon_is_wild_while_her_skill_runs()
    {
        using var game = Begin("Werewolf", "Dog");
        var poodle = Assets.Get<Sprite>("Heroes/Werewolf");
        static Sprite? Look() => DrovaneLevelManager.Player?.CharacterModel?.Get<Figure>()?.Art;

        game.World.Until(() => DrovaneLevelManager.Player is { Skills.HasActiveSkills: true }, 180);
        game.World.Step(2);
        Assert.Same(Assets.Get<Sprite>("Heroes/WerewolfWild"), Look());
        game.World.Until(() => Look() == poodle, 60);
    }

    // Drawn pieces are only ever those of somebody in the pool, so the others need a box that names them.
    [Fact]
    public void Everybody_can_be_won()
    {
        var data = CastMembers.Data;
        var boxes = Assets.Text("GameData/GachaBox");
        var kept = data.Characters.Concat<Drovane.Data.IStarredData>(data.PetCharacters)
            .Where(row => row.DropOnlyIfYouOwn || row.DoNotDropFromCharacterShard);
        Assert.All(kept, row => Assert.Contains($",{row.CurrencyType},", boxes, StringComparison.Ordinal));
    }

    private static TestRun Begin(string hero, string pet)
    {
        var game = new TestRun();
        CastMembers.SelectHero(hero);
        CastMembers.SelectPet(pet, _ => true);
        game.Start(1);
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        return game;
    }
}
