using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.GameTests.Model.Run;

public sealed class RoomTests : IDisposable
{
    private readonly SmallRun _game = new();

    public void Dispose() => _game.Dispose();

    private CoreGameModel Run => _game.Run;

    [Theory]
    [InlineData(500, 10, 0, 560, 0)]
    [InlineData(900, 10, 100, 1000, 80)]        // more than full: kept for what perks add
    public void A_new_room_heals_once(int health, int flat, int buff, int expected, int left)
    {
        _game.Start();
        Run.CurrentRoomNumber = 1;
        Run.RoomToRoomState.Health = health;
        Run.StatsCalculator!.AddStat(new StatModifier(ModifierTypes.StartRoomHeal, flat));
        Run.StatsCalculator.AddStat(new StatModifier(ModifierTypes.StartRoomHeal, 500, OperationTypes.Percent));
        Run.StatsCalculator.AddStat(new StatModifier(ModifierTypes.StartRoomHealBuf, buff == 0 ? 0 : 20000, OperationTypes.Percent));
        SmallRun.Do(new StartRoomCommand());
        Assert.Equal((expected, left), (Run.RoomToRoomState.Health, Run.RoomToRoomState.HealthPerkReminder));
        Run.RoomToRoomState.Health = 1;
        SmallRun.Do(new StartRoomCommand());
        Assert.Equal(1, Run.RoomToRoomState.Health);
    }

    [Fact]
    public void Rewards_count_for_the_event_and_are_banked_once()
    {
        _game.Player.Box("Pieces", "ShardCoal", 1);
        _game.Player.Box("Pieces", "ShardCoal", 2);
        _game.AddEvent(new() { Id = "Feast", WorldId = 1, ShardGacha = "Pieces", MaxShardEvent = 50, MaxShardRun = 20,
            TargetRewardPercent = 10000 });
        var played = _game.Model.LiveEventsModel.Events.Get("Feast")!;
        played.LiveEventTargetRewardModel.TargetRewardId = "Tap";
        _game.Data.RoomConfigurations[1].SoftCurrencyMin = _game.Data.RoomConfigurations[1].SoftCurrencyMax = 40;
        _game.Data.RoomConfigurations[1].CoreXpMin = _game.Data.RoomConfigurations[1].CoreXpMax = 100;
        _game.Data.CorePlayerLevels.Add(new() { Level = 1, Xp = 100 });
        _game.Start(start => start.LiveEventId = "Feast");
        for (var room = 0; room < 3; room++)
        {
            SmallRun.Do(new StartRoomCommand());
            SmallRun.Do(new CompleteRoomCommand { TimeSpent = 7 });
        }

        Assert.Equal((6, 6), (played.ShardsCollected, played.ShardsCollectedRun));
        Assert.Equal(1, played.LiveEventTargetRewardModel.TargetRewardAmountReceived);
        Assert.Equal((6, 40, 1), (Banked("ShardCoal"), Banked("Soft"), Banked("Tap")));
        Assert.Equal((2, 100L, 21L, 3), (Run.LevelModel.Level, Run.LevelModel.Xp, Run.WorldTotalTime, Run.MaxClearRoomsNoDamage));
        Assert.True(Run.LevelModel.CanCollect);
    }

    [Theory]
    [InlineData(0, 0, 0)]    // common, from any box
    [InlineData(1, 1, 0)]
    [InlineData(2, 0, 1)]
    public void Only_the_copies_that_an_event_promises_count_for_it(int rarity, int first, int second)
    {
        _game.AddEvent(new() { Id = "Fair", WorldId = 1, TargetRewardPercent = 1 });
        var target = _game.Model.LiveEventsModel.Events.Get("Fair")!.LiveEventTargetRewardModel;
        target.TargetRewardId = "Tap";
        _game.Start(start => start.LiveEventId = "Fair");
        Run.CurrentRoomRewards = new();
        Run.CurrentRoomRewards.AddReward(new("Tap", rarity, 1), combineSameRewards: true);
        SmallRun.Do(new CompleteRoomCommand());
        Assert.Equal((first, second), (target.TargetRewardAmountReceived, target.TargetRewardAmountReceived2));
    }

    [Fact]
    public void A_run_finds_no_more_coins_for_the_bank_than_fit_though_the_game_is_closed_in_each_room()
    {
        _game.Data.PiggyBankDatas.Add(new() { Id = "Pig", Level = 1, StartDate = "2026-01-01T00:00:00Z", Duration = "9d", Full = 3,
            Probability = 1 });
        _game.Start();
        for (var room = 0; room < 6; room++)
        {
            SmallRun.Do(new StartRoomCommand());
            _game.Model.LiveOpsModel.PiggyBankModel.ResetCoinGotInRun();
            SmallRun.Do(new StartRoomCommand());
            SmallRun.Do(new CompleteRoomCommand());
        }
        Assert.Equal(3, Banked("PiggyBank"));
    }

    [Theory]
    [InlineData(6, 3, 4, 1)]
    [InlineData(10, 0, 4, 0)]
    [InlineData(0, 0, 4, 4)]
    public void A_climb_pays_only_so_many_rings(int before, int inRun, int inRoom, int expected)
    {
        _game.Player.Box("Rings", "Ring", inRoom);
        _game.Data.ElementalTowers.Add(new() { Id = 7100, Floors = 3, MaxRingsPerInstance = 10 });
        _game.Model.TeamSelectiomModel.Teams.Add(["Wick"]);
        _game.Model.CurrentWorld = 7100;
        _game.AddRooms(7100, 2);
        _game.Data.RoomConfigurations.FindLast(row => row.WorldId == 7100)!.GachaBoxId.Add("Rings");
        _game.Start();
        _game.Model.ElementalTowersModel.GetOrCreateTowerModel(7100).RingsReceivedInInstance = before;
        Run.CoreGameRewards!.AddReward(new("Ring", -1, inRun), combineSameRewards: true);
        Run.CurrentRoomNumber = 1;
        SmallRun.Do(new StartRoomCommand());
        Assert.Equal(expected, Run.CurrentRoomRewards!.GetAmountForItemId("Ring"));
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(8, 1, 1)]
    [InlineData(30, 2, 2)]
    public void A_world_grows_easier_for_those_who_are_stuck(int days, int level, int stored)
    {
        _game.Model.CurrentWorldStartTime = Time.Clock.UtcNow.AddDays(-days);
        _game.Start();
        SmallRun.Do(new StartRoomCommand());
        Assert.Equal(level, Run.AlternateDifficultyLevel);
        Assert.Equal((WorldAlternativeDifficulty)stored, _game.Model.WorldAlternativeDifficulties![1]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_what_was_paid_for_under_one_floorboard_also_lies_under_the_next(bool isPaid)
    {
        _game.Start();
        SmallRun.Do(new StartRoomCommand());
        (Run.HiddenTreasureReward, Run.IsHiddenTreasurePaid) = (new("Heal", -1, 0), isPaid);
        SmallRun.Do(new StartRoomCommand());        // the game was closed in this room
        Assert.NotNull(Run.HiddenTreasureReward);

        SmallRun.Do(new CompleteRoomCommand());
        SmallRun.Do(new StartRoomCommand());
        Assert.Equal((isPaid, isPaid), (Run.HiddenTreasureReward is not null, Run.IsHiddenTreasurePaid));
    }

    [Fact]
    public void The_merchant_sells_what_the_room_brought()
    {
        _game.Player.Box("Cart", "Trader", 1);
        _game.Data.RoomConfigurations[1].GachaBoxId.Add("Cart");
        _game.Data.Equipments.Add(new() { Id = "Tap", Type = EquipmentType.Armor });
        _game.Data.MerchantContents.AddRange(
        [
            new() { MerchantId = "Trader", Type = "Any", MinAmount = 1, MaxAmount = 1, Currency = CurrencyType.Soft },
            new() { MerchantId = "Trader", Type = "ComponentAny", MinAmount = 3, MaxAmount = 3, Currency = CurrencyType.Soft },
        ]);
        _game.Data.MerchantPrices.AddRange(
        [
            new() { Type = "Armor", PricePerItem = 200, Currency = CurrencyType.Soft },
            new() { Type = "ComponentArmor", PricePerItem = 40, Currency = CurrencyType.Soft },
        ]);
        _game.Model.CurrencyInventory.AddItem("Soft", 100, canOverflowSoftLimit: true);
        _game.Start();
        SmallRun.Do(new StartRoomCommand());
        Run.CurrentRoomNumber = 1;
        SmallRun.Do(new StartRoomCommand());

        var merchant = Run.MerchantModel!;
        Assert.True(merchant.IsAvailableInRoom);
        Assert.DoesNotContain(Run.CurrentRoomRewards!.Rewards, reward => reward.Id == "MerchantReward");
        merchant.Discount = -2500;
        SmallRun.Do(new TryOfferMerchantPerk());
        SmallRun.Do(new TryOfferMerchantPerk());
        Assert.Equal([("Tap", 150), ("ComponentTap", 90)], merchant.Items.Select(item => (item.Reward!.Id, item.Price)));
        // What an achievement brought in the middle of the run is shown after it.
        var waiting = _game.Model.GachaModel.LastGachaResult = new();
        Assert.Equal(
            [ModelCommandErrorType.NotEnoughCurrency, ModelCommandErrorType.Ok, ModelCommandErrorType.Error],
            new[] { 0, 1, 1 }.Select(item => SmallRun.Do(new BuyMerchantItem(item))));
        Assert.Equal((10, 3), (_game.Model.CurrencyInventory.SoftAmount, Banked("ComponentTap")));
        Assert.Same(waiting, _game.Model.GachaModel.LastGachaResult);
    }

    [Theory]
    [InlineData("BunnyTrack", "100s", 70_000)]
    [InlineData("Hero", "", 0)]
    public void Closing_the_game_buys_no_time_where_it_is_short(string category, string most, long expected)
    {
        _game.AddEvent(new() { Id = "Race", Category = category, WorldId = 1, MaxTimeInRun = most });
        _game.Start(start => start.LiveEventId = "Race");
        Run.CurrentRoomNumber = 1;
        SmallRun.Do(new StartRoomCommand());
        Run.TimeInRun = 70_000;
        Run.RestoreCoreGame();
        SmallRun.Do(new StartRoomCommand());
        Assert.Equal(expected, Run.TimeInRun);
    }

    [Fact]
    public void Coins_that_hits_bring_only_so_often_outlive_a_restart()
    {
        _game.Start();
        Run.CurrentRoomNumber = 1;
        Run.CashingInModel = new([10000, 2, 5, 5]);
        for (var starts = 0; starts < 3; starts++)
        {
            SmallRun.Do(new StartRoomCommand());
            Run.CashingInModel.CurrentReward = new("Soft", -1, 5);
            if (Run.CashingInModel.CurrentCashIns < Run.CashingInModel.HardCap)
                Run.CashingInModel.CollectReward();
        }

        SmallRun.Do(new CompleteRoomCommand());
        Assert.Equal(10, Banked("Soft"));
    }

    [Fact]
    public void Who_closes_the_game_in_a_room_beats_its_staff_anew_and_counts_it_once()
    {
        _game.Start();
        for (var room = 0; room < 3; room++)
        {
            SmallRun.Do(new StartRoomCommand());
            Run.EnemiesKilled += 4;
            Run.RestoreCoreGame();
            SmallRun.Do(new StartRoomCommand());
            Run.EnemiesKilled += 5;
            SmallRun.Do(new CompleteRoomCommand());
        }

        Run.RestoreCoreGame();
        Assert.Equal(15, Run.EnemiesKilled);
    }

    [Fact]
    public void Staff_that_is_beaten_anew_after_a_restart_gives_its_strength_once()
    {
        _game.Start();
        Run.AbsorbModifier = new(StatModifier.ModifierTypes.HitPointPerks, 0, StatModifier.OperationTypes.Percent);
        Run.SuperAbsorbModifier = new(StatModifier.ModifierTypes.ProjectileAttackDamage, 0, StatModifier.OperationTypes.Percent);
        for (var room = 0; room < 2; room++)
        {
            SmallRun.Do(new StartRoomCommand());
            Beat();
            Run.RestoreCoreGame();
            SmallRun.Do(new StartRoomCommand());
            Beat();
            SmallRun.Do(new CompleteRoomCommand());
        }

        Run.RestoreCoreGame();
        Assert.Equal((100, 6, 120, 2),
            (Run.AbsorbModifier.Value, Run.AbsorbHitPointsGained, Run.SuperAbsorbModifier.Value, Run.SalvagePointsGained));

        void Beat()
        {
            Run.AbsorbModifier.Value += 50;
            Run.SuperAbsorbModifier.Value += 60;
            Run.AbsorbHitPointsGained += 3;
            Run.SalvagePointsGained++;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Perks_find_gems_by_the_number_of_enemies_and_a_restart_finds_the_same(int room)
    {
        _game.Start();
        Run.CurrentRoomNumber = room;
        Run.AddTreasureHunter(20);
        Run.AddTreasureHunter(20);
        Assert.Equal(250, Run.TreasureHunterInterval);
        for (var starts = 0; starts < 2; starts++)
        {
            SmallRun.Do(new StartRoomCommand());
            SmallRun.Do(new AddPerkRewardsCommand(8));
            Assert.Equal((3, 50), (Run.CurrentRoomRewards!.Rewards.Count(reward => reward.Id == "Hard"), Run.TreasureHunterCounter));
        }
    }

    [Fact]
    public void Events_offer_items_of_their_own_for_ads()
    {
        _game.AddEvent(new() { Id = "Heist1", Category = "Heist", WorldId = 1 });
        _game.Data.GachaBoxes.AddRange([
            new() { Id = "AdBoost.Event.Heist", Item = "Tap", MinAmount = 2, MaxAmount = 2, Weight = 1 },
            new() { Id = "AdBoost.Event.Heist", Item = "Valves", MinAmount = 1, MaxAmount = 1, Weight = 1 },
            new() { Id = "Valves", Item = "Valve", MinAmount = 3, MaxAmount = 3 },
        ]);
        _game.Start(start => start.LiveEventId = "Heist1");
        foreach (var boost in new[] { "AdBoostGacha0", "AdBoostGacha1" })
        {
            Run.AdBoostModel.SetCurrentAdBoost(boost);
            Run.AdBoostModel.AddAdBoost();
        }

        Assert.Equal((2, 3), (Banked("Tap"), Banked("Valve")));
    }

    [Theory]
    [InlineData(-1, "Small")]
    [InlineData(1, "Big")]
    [InlineData(5, "Big")]
    public void Raids_pick_cages_by_difficulty(int difficulty, string cage)
    {
        Assert.Null(FastRaidHelpers.GetPetCage(difficulty));
        _game.Data.GachaBoxes.AddRange([new() { Id = "Small", Tag = "PetCage" }, new() { Id = "Big", Tag = "PetCage" }]);
        Assert.Equal(cage, FastRaidHelpers.GetPetCage(difficulty)?.Id);
    }

    private int Banked(string id) => Run.CoreGameRewards!.GetAmountForItemId(id);
}
