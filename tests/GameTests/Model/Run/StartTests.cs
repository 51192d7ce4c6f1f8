using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.Run;

public sealed class StartTests : IDisposable
{
    private readonly SmallRun _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("no energy", ModelCommandErrorType.NotEnoughCurrency)]
    [InlineData("event gone", ModelCommandErrorType.EventEnded)]
    [InlineData("event never joined", ModelCommandErrorType.Error)]
    [InlineData("no attempts", ModelCommandErrorType.Error)]
    [InlineData("no key", ModelCommandErrorType.NotEnoughCurrency)]
    [InlineData("no team", ModelCommandErrorType.Error)]
    [InlineData("just started", ModelCommandErrorType.Error)]
    public void A_refused_start_changes_nothing(string reason, ModelCommandErrorType expected)
    {
        _game.Start();
        var running = _game.Run;
        var row = new LiveEventData { Id = "Feast", WorldId = 1 };
        _game.Data.ElementalTowers.Add(new() { Id = 7100, CurrencyType = CurrencyType.EKeyFire, Floors = 3 });
        if (reason is "event never joined" or "no attempts")
            _game.Data.LiveEvents.Add(row);
        if (reason == "no attempts")
            _game.Model.LiveEventsModel.Events.GetOrCreate("Feast").AttemptsLeftCurrencyModel = new(CurrencyType.LiveEventAttempts, 0, 5);
        if (reason == "no team")
            _game.Model.CurrencyInventory.AddItem("EKeyFire", 1, canOverflowSoftLimit: true);
        if (reason == "no energy")
            _game.Model.CurrencyInventory.Energy.Remove(12);
        var before = Save();

        var world = reason is "no key" or "no team" ? 7100 : 1;
        var start = new StartCoreGameCommand(world)
        {
            LiveEventId = reason.StartsWith("event") || reason == "no attempts" ? "Feast" : null,
        };
        if (reason != "just started")
            StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        Assert.Equal(expected, start.Execute());
        Assert.Same(running, _game.Run);
        Assert.Equal(before, Save());
    }

    [Fact]
    public void The_very_first_run_is_free()
    {
        _game.Model.TutorialModel.CompletedTutorials.Clear();
        _game.Model.CurrencyInventory.Energy.Remove(100);
        Assert.Equal(ModelCommandErrorType.Ok, _game.Start());
        Assert.Equal(0, _game.Model.EnergyRefundable);
    }

    [Fact]
    public void A_run_that_came_to_nothing_is_paid_back_once()
    {
        _game.Start();
        Assert.Equal(15, _game.Model.CurrencyInventory.EnergyAmount);
        Assert.Equal(ModelCommandErrorType.Ok, SmallRun.Do(new RefundRunCurrenciesCommand(5, false, CurrencyType.None, 0)));
        Assert.Equal(ModelCommandErrorType.Error, SmallRun.Do(new RefundRunCurrenciesCommand(5, false, CurrencyType.None, 0)));
        Assert.Equal(20, _game.Model.CurrencyInventory.EnergyAmount);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_free_event_gives_the_continue_back_whatever_was_played_before(int energyOfEarlierRun)
    {
        _game.Model.EnergyRefundable = energyOfEarlierRun;
        _game.AddEvent(new() { Id = "Feast", WorldId = 1 });
        _game.Start(start => start.LiveEventId = "Feast");
        _game.Model.ContinueUsed = 1;
        (_game.Model.ContinueUsedCurrencyType, _game.Model.ContinueUsedCurrencyAmount) = (CurrencyType.Hard, 20);

        Assert.Equal(ModelCommandErrorType.Ok, SmallRun.Do(new RefundRunCurrenciesCommand(0, true, CurrencyType.None, 0)));
        Assert.Equal(ModelCommandErrorType.Error, SmallRun.Do(new RefundRunCurrenciesCommand(0, true, CurrencyType.None, 0)));
        Assert.Equal((20, 20), (_game.Model.CurrencyInventory.HardAmount, _game.Model.CurrencyInventory.EnergyAmount));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(61)]        // it ended during the run
    public void A_run_on_endless_energy_gives_none_back(int secondsPlayed)
    {
        var energy = _game.Model.CurrencyInventory.Energy;
        energy.AddRechargingModel(looping: true, timerIntervalSeconds: 600);
        energy.Remove(15);
        energy.RechargingTimerModel!.AddInfiniteMinutes(1);
        Assert.Equal(ModelCommandErrorType.Ok, _game.Start());
        _game.Player.Clock.Advance(secondsPlayed);
        SmallRun.Do(new RefundRunCurrenciesCommand(5, false, CurrencyType.None, 0));
        _game.Player.Clock.Advance(61);
        Assert.Equal(5, energy.Amount);
    }

    [Fact]
    public void Perks_of_hero_equipment_and_event_are_there_from_the_start()
    {
        _game.AddHero("Coal", perk: "Hot");
        _game.Data.Perks.AddRange([new() { Id = "Hot", Dependencies = ["Warm"] }, new() { Id = "Warm" }]);
        _game.Data.Equipments.Add(new() { Id = "Tap", Perks = ["Wet", "Hot"] });
        var equipment = _game.Model.EquipmentModel;
        equipment.Equip(equipment.AddEquipment("Tap", 0), 0);
        _game.Model.UpgradesModel.UpgradeModels.Add(new("StartPerk", 1));
        _game.AddEvent(new() { Id = "Feast", WorldId = 1, GameRules = [CoreGameRule.StartingPerks, CoreGameRule.NoDodge],
            GameRuleParameter = "Dry,Dry" });

        _game.Model.CurrentCharacter = "Coal";
        _game.Start(start => start.LiveEventId = "Feast");
        Assert.Equal(["Warm", "Hot", "Wet", "Dry", "Dry"], _game.Run.Perks);
        Assert.Equal("Hot", _game.Run.StartingPerk);
        Assert.False(_game.Run.CanCollectStartPerk);
        Assert.Equal(1000, _game.Run.RoomToRoomState.Health);
    }

    [Fact]
    public void A_castle_is_climbed_by_one_hero_after_the_other()
    {
        _game.AddHero("Coal", perk: "Hot");
        _game.AddHero("Ash", perk: "Cold");
        _game.Data.Perks.AddRange([new() { Id = "Hot" }, new() { Id = "SuperHot" }, new() { Id = "Cold", Dependencies = ["Cool"] },
            new() { Id = "Cool" }]);

        Assert.Equal(ModelCommandErrorType.Ok, StartCastle("Coal", "Ash"));
        Assert.Equal((18, 0), (_game.Model.CurrencyInventory.EnergyAmount, _game.Model.CurrencyInventory.GetAmount(CurrencyType.EKeyFire)));
        _game.Run.Perks.AddRange(["Other", "SuperHot"]);
        SmallRun.Do(new NextTeamCharacterCommand());
        Assert.Equal("Ash", _game.Run.CharacterId);
        Assert.Equal(["Cool", "Cold", "Other"], _game.Run.Perks);
        Assert.Equal("SuperHot", _game.Run.RemovedHeroSuperPerkId);

        // Won: the next floor costs a new key, and the team is as it was.
        SmallRun.Do(new EndCoreGameCommand { GameResult = EndCoreGameCommand.Result.Complete });
        var tower = _game.Model.ElementalTowersModel.GetTowerModel(7100)!;
        Assert.Equal((1, false, 1), (tower.CurrentFloor, tower.HasPaidForFloor,
            tower.GetStartRunKeyCost(ElementalTowersModel.GetTowerData(7100))));
    }

    [Fact]
    public void Who_stood_in_for_another_hero_leaves_no_second_trick_to_him()
    {
        _game.AddHero("Coal", perk: "Hot");
        _game.AddHero("Understudy", perk: "Rogue");
        _game.AddHero("Ash", perk: "Cold");
        _game.Data.Perks.AddRange([new() { Id = "Hot" }, new() { Id = "Cold" }, new() { Id = "Rogue" }]);
        StartCastle("Coal", "Understudy", "Ash");
        _game.Run.Perks.Add("Other");
        _game.Run.Random = new DrawsTheLast();

        foreach (var hero in new[] { "Understudy", "Ash" })
        {
            SmallRun.Do(new NextTeamCharacterCommand());
            Assert.Equal(hero, _game.Run.CharacterId);
            Assert.Equal(["Cold", "Other"], _game.Run.Perks);
        }
    }

    private ModelCommandErrorType StartCastle(params string[] team)
    {
        _game.Data.ElementalTowers.Add(new() { Id = 7100, CurrencyType = CurrencyType.EKeyFire, Floors = 3, EnergyCosts = [2] });
        _game.Model.CurrencyInventory.AddItem("EKeyFire", 1, canOverflowSoftLimit: true);
        _game.Model.TeamSelectiomModel.Teams.Add([.. team]);
        _game.Model.CurrentWorld = 7100;
        _game.AddRooms(7100, 2);
        return _game.Start();
    }

    private string Save() => JsonSerialization.SerializeObject(_game.Model);

    private sealed class DrawsTheLast : Random
    {
        public override int Next(int maxValue) => maxValue - 1;
    }
}
