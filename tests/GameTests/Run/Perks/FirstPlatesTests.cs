using Drovane.GameTests.Run.Flow;
using Drovane.Run;
using Drovane.Run.Perks;
using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.GameTests.Run.Perks;

/// <summary>What the Waiter serves to somebody who has never seen him.</summary>
public sealed class FirstPlatesTests
{
    [Fact]
    public void Nothing_is_left_to_chance_and_the_first_run_goes_on_where_the_tutorial_ended()
    {
        var tutorial = Serve(world: 0, seed: 1);
        var firstRun = Serve(world: 1, seed: 1);
        Assert.Equal(tutorial, Serve(world: 0, seed: 2));
        Assert.Equal(firstRun, Serve(world: 1, seed: 2));
        Assert.Empty(tutorial.Intersect(firstRun));
    }

    [Fact]
    public void Spinning_again_serves_no_super_trick_that_was_just_refused_and_none_twice_as_often()
    {
        using var game = new TestRun();
        game.Start(1);
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        S.PlayerModel.PlayerLevelModel.Level = 9;
        S.PlayerModel.CharactersModel.Get(TestRun.Run!.CharacterId)!.Stars = 9;
        var super = HeroSuperPerks.GetId(S.GameData.GetCharacter(TestRun.Run.CharacterId)!.Perk, stars: 9);
        var refusals = 0;
        for (var i = 0; i < 300; i++)
        {
            TestRun.Run.CurrentPerkMachinePerks = null;
            var offer = new PerkOffer(PerkSources.LevelUp, usesTags: false, DrovaneLevelManager.Player);
            offer.Draw(excludeCurrent: false);
            var isRefused = Enumerable.Range(0, 3).Any(plate => offer.GetPerkId(plate) == super);
            refusals += isRefused ? 1 : 0;

            offer.Draw(excludeCurrent: true);

            Assert.Equal(isRefused ? 0 : 1, offer.Perks.Count(perk => perk.Id == super));
        }
        Assert.InRange(refusals, 1, 299);
    }

    [Fact]
    public void Whoever_holds_everything_is_served_soup()
    {
        using var game = new TestRun();
        game.Start(1);
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        TestRun.Run!.Perks = [.. S.GameData.Perks.SelectMany(static perk => Enumerable.Repeat(perk.Id, perk.MaxAmount))];
        var offer = new PerkOffer(PerkSources.LevelUp, usesTags: false, DrovaneLevelManager.Player);

        offer.Draw(excludeCurrent: false);

        Assert.Equal(["Heal", "Heal", "Heal"], Enumerable.Range(0, 3).Select(offer.GetPerkId));
    }

    [Fact]
    public void The_night_manager_takes_no_health_for_a_grand_trick_that_lay_under_a_floorboard()
    {
        using var game = new TestRun();
        game.Start(1);
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        S.PlayerModel.PlayerLevelModel.Level = 9;
        string[] found = ["AttackDamageRidiculous", "AttackSpeedRidiculous", "CriticalChanceRidiculous"];
        TestRun.Run!.Perks.AddRange(found);
        var offer = new PerkOffer(PerkSources.Devil, usesTags: false, DrovaneLevelManager.Player);

        offer.Draw(excludeCurrent: false);

        Assert.DoesNotContain(Enumerable.Range(0, 3).Select(offer.GetPerkId), found.Contains);
    }

    [Fact]
    public void The_chefs_table_keeps_the_simple_tricks_away_from_every_later_offer()
    {
        using var game = new TestRun();
        game.Start(1);
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        S.PlayerModel.PlayerLevelModel.Level = 9;
        TestRun.Run!.Perks.Add("Magic");
        for (var i = 0; i < 30; i++)
        {
            TestRun.Run.CurrentPerkMachinePerks = null;
            var offer = new PerkOffer(PerkSources.LevelUp, usesTags: false, DrovaneLevelManager.Player);
            offer.Draw(excludeCurrent: false);
            Assert.All(Enumerable.Range(0, 3).Select(offer.GetPerkId), id => Assert.Contains(S.GameData.GetPerk(id)!.Bucket, "CDE"));
        }
    }

    private static string[] Serve(int world, int seed)
    {
        using var game = new TestRun(seed);
        game.Start(world);
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        TestRun.Run!.LevelModel.Level = 2;
        var offer = new PerkOffer(PerkSources.LevelUp, usesTags: false, DrovaneLevelManager.Player);
        offer.Draw(excludeCurrent: false);
        return [.. Enumerable.Range(0, 3).Select(offer.GetPerkId).Order()];
    }
}
