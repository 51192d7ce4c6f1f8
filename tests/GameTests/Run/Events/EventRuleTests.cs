using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Events;
using Drovane.Run.Weapons;
using Drovane.Screens.Run;
using static Drovane.GameTests.Run.Events.EventFixture;
using TowerState = Drovane.Run.Events.PlayerTower.TowerState;

namespace Drovane.GameTests.Run.Events;

public sealed class EventRuleTests
{
    private static readonly Vector2 Corner = new(-12f, -6f);

    private static DrovaneCharacter Hero => DrovaneLevelManager.Player!;

    [Fact]
    public void The_tower_keeps_its_charge_while_the_hero_is_away_and_then_fights_alone()
    {
        using var game = Horde();
        var tower = Scenes.First<PlayerTower>()!;
        Hero.FindAbility<CharacterAutoAimShoot>()!.SetAutoShoot(false);
        DrovaneLevelManager.FriendlyPetCharacter?.Object.Active = false;

        Stand(game, new(1f, -6f), tower.ChargeDuration - 1f);
        Stand(game, new(-5f, -6f), 0.5f);
        Assert.Equal(TowerState.ChargingPaused, tower.CurrentState);
        Stand(game, new(1f, -6f), 1.2f);
        Assert.Equal(TowerState.Shooting, tower.CurrentState);

        game.Until(() => tower.HandleWeapon!.CurrentWeapon is not null && Scenes.First<DrovaneProjectile>() is not null, "a shot", 2);
        game.Until(() => tower.CurrentState == TowerState.ChargeDisabled, "the cooldown", tower.AttackDuration + 1);
    }

    [Fact]
    public void A_horde_that_nobody_stops_brings_the_tower_down()
    {
        using var game = Horde();
        Hero.Object.Active = false;
        DrovaneLevelManager.FriendlyPetCharacter?.Object.Active = false;

        game.Until(() => Scenes.First<PlayerTower>()!.Health!.CurrentHealth <= 0, "the tower's fall", 120);

        Assert.Equal(EndCoreGameCommand.Result.Complete, game.WaitFor<CoreGameOverView>().Context!.RunResult);
    }

    [Theory]
    [InlineData(1000)]
    [InlineData(0)]
    public void Closing_the_game_mends_no_tower(int left)
    {
        using var game = Horde();
        var tower = Scenes.First<PlayerTower>()!.Health!;
        tower.Damage(tower.CurrentHealth - left, null, ignoreInvulnerability: true);
        game.Restart();
        game.WaitFor<PauseGameView>().OnPlayClick();
        game.WaitUntilClosed<PauseGameView>();

        tower = Scenes.First<PlayerTower>()!.Health!;
        Assert.InRange(tower.CurrentHealth, 1, Math.Max(left, 1));
        tower.Damage(left + 1, null, ignoreInvulnerability: true);
        Assert.Equal(EndCoreGameCommand.Result.Complete, game.WaitFor<CoreGameOverView>().Context!.RunResult);
    }

    [Fact]
    public void A_bell_stuns_the_horde_only_from_below_and_stays_used_after_a_restart()
    {
        using var game = Horde();
        game.Until(() => Room.Enemies.Count > 0, "the horde");
        var bell = Scenes.First<BonusBlock>()!;

        Stand(game, bell.Position + Vector2.UnitY * 0.6f, 0.1f);
        Assert.Equal(3, bell.NumberOfHitsLeft);
        Stand(game, Corner, 0.2f);
        Stand(game, bell.Position - Vector2.UnitY * 0.6f, 0.1f);
        Assert.Equal(2, bell.NumberOfHitsLeft);
        Assert.All(Room.Enemies, enemy => Assert.True(enemy.IsStunned));

        game.Restart();
        game.Until(() => Scenes.First<BonusBlock>() is { NumberOfHitsLeft: > 0 }, "the room");
        Assert.Equal(2, Scenes.First<BonusBlock>()!.NumberOfHitsLeft);
    }

    [Fact]
    public void Keys_open_the_cage_and_its_pets_leave_with_the_last_enemy()
    {
        using var game = Start("LostCollars", "2027-01-12");
        Play(game, () => Scenes.First<PetCageKey>() is not null);
        var cage = Scenes.First<PetCage>()!;
        var pets = DrovaneLevelManager.GetOrCreateFriendliesRootGo().Children
            .Where(pet => pet.Get<DrovaneCharacter>() is { IsTempFriendlyPet: true }).ToList();
        Assert.Equal((2, false), (pets.Count, cage.IsOpen));

        Play(game, () => Room.IsLevelCompleted);
        Scenes.First<Drovane.Run.Rooms.GoToNextLevel>()!.Object.Active = false;
        Play(game, () => pets.TrueForAll(pet => !pet.Active), seconds: 30);

        Assert.True(cage is { IsOpen: true, IsAlive: true });
    }

    [Theory]
    [InlineData(GauntletSlotType.Hero, "Gorgon")]
    [InlineData(GauntletSlotType.Pet, "Cat")]
    [InlineData(GauntletSlotType.Weapon, "WeaponBazooka")]
    public void A_choice_of_the_gauntlet_stands_in_the_room_at_once_and_in_the_next(GauntletSlotType slot, string id)
    {
        using var game = Start("RoomService", "2027-01-16",
            () => GauntletHelpers.ForcedNextChoice = new GauntletChoiceModel { SlotType = slot, ItemId = id, Tier = "B" });

        Play(game, () => CurrentRun!.GauntletRunModel!.Slots.Count > 0);
        game.Run(0.5);
        Assert.Equal((0, id), (CurrentRun!.LatestRoomStarted, Shown()));

        Play(game, () => Room is { Enemies.Count: > 0 });
        Assert.Equal(id, Shown());

        string? Shown() => slot switch
        {
            GauntletSlotType.Hero => Hero.Object.Name,
            GauntletSlotType.Pet => DrovaneLevelManager.FriendlyPetCharacter?.Object.Name,
            _ => Hero.HandleWeapon!.CurrentWeapon!.WeaponID,
        };
    }

    [Fact]
    public void Nobody_comes_before_the_twins_are_answered_and_the_answer_pays()
    {
        using var game = Start("TwinsEvening", "2027-02-20");
        Play(game, () => DrovaneLevelManager.Instance is { HasGambitServant: true });
        game.Run(5);
        Assert.Empty(Room.Enemies);

        Play(game, () => CurrentRun!.CurrentRoomNumber == 2, helps: true);

        Assert.InRange(CurrentRun!.CoreGameRewards!.GetAmountForItemId("Gambit"), 2, 12);
    }

    [Fact]
    public void A_leak_hurts_in_its_own_event_only()
    {
        using (var game = Start("GasLeak", "2027-02-16"))
        {
            game.Run(0.5);
            Assert.NotEqual(0, Hero.CustomDamageOverTime.Damage);
        }
        using var other = Start("NozzleFair", "2027-02-16");
        other.Run(0.5);
        Assert.Equal(0, Hero.CustomDamageOverTime.Damage);
    }

    [Theory]
    [InlineData("20", 0)]
    [InlineData("2", 1)]
    public void The_daily_round_gives_its_key_only_to_those_who_have_come_far(string farWorld, int most)
    {
        using var game = new TestGame("World 8", "2027-01-12");
        S.GameData.ConfigItems.Insert(0, new() { Id = "WorldX", Value = farWorld });
        var raids = Enumerable.Range(0, 2).Select(_ => FastRaidHelpers
            .GetSimulatedRewards(S.GameData.GetLiveEvent("KeyRoundIce")!).Rewards!);
        Assert.Equal(most, raids.Max(rewards => rewards.GetAmountForItemId("EKeyIce")));
    }

    private static TestGame Horde()
    {
        var game = Start("FullHouse", "2027-01-30");
        Play(game, () => CurrentRun!.EventStartManyPerkNumber == 0 && Time.Scale > 0f);
        return game;
    }

    private static void Stand(TestGame game, Vector2 place, float seconds)
    {
        var until = Time.Now + seconds;
        game.Until(() =>
        {
            Hero.Position = place;
            return Time.Now >= until;
        });
    }
}
