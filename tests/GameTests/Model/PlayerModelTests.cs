/*
 * Tests the player model as a whole: new players, world progress, rewards, experience, payments,
 * the start chest, the public profile and feature switches. The constructor loads a small set of
 * game data into a TestPlayer, and each test adds the rows or settings it needs before calling the
 * model. Results are read back through the model's parts, such as the wallet and the blackboard
 * counters. Tests that need a hero or wallet limits call InitializeNewPlayerModel first, and
 * StartSession after it where a session matters.
 */
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Services;

namespace Drovane.GameTests.Model;

public sealed class PlayerModelTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public PlayerModelTests()
    {
        // The new-player test expects this skill tree id on the hero it receives.
        _player.GameData.Characters.Add(new CharacterData { Id = "Player", SkillTreeId = 3 });
        _player.GameData.Equipments.Add(new EquipmentData { Id = "Ladle", Type = EquipmentType.Weapon });
        _player.GameData.DailyCardDatas.Add(new DailyCardData { Id = "DailyFree", Days = 9999 });
        // The placement has the name that the start chest command is given, so the two must stay
        // alike.
        _player.GameData.Mediation.Add(new MediationData { Placement = "RewardMenuChest", Cap = 1, Pace = 60, Chance = 10_000 });
        // Ten story worlds, numbered 0 to 9; the lock tests count on that end.
        _player.Config("Story.World.Numbers", 10);
    }

    private PlayerModel Model => _player.Model;

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_new_player_has_a_hero_a_weapon_and_full_energy()
    {
        // The weapon is named by the setting, so it must be set before the player is initialized.
        _player.Config("Player.StartWeapon", "Ladle");
        Model.InitializeNewPlayerModel();
        Model.StartSession("5.1.0");

        var wallet = Model.CurrencyInventory;
        Assert.Equal((0, 0, 20, 20), (wallet.SoftAmount, wallet.HardAmount, wallet.EnergyAmount, wallet.Energy.SoftLimit));
        Assert.Equal("Player", Model.CurrentCharacter);
        Assert.Equal(3, Model.CharactersModel.Get("Player")!.SkillTreeModel!.SkillTreeId);
        Assert.Equal("Ladle", Model.EquipmentModel.GetEquippedItem(EquipmentType.Weapon)!.Id);
        Assert.Equal("Player", Model.ArenaPvPModel.DefenderCharacter);
        Assert.Equal((0, -1, "5.1.0"), (Model.CurrentWorld, Model.LastUnplayedWorld, Model.ModelVersion));
        Assert.Equal(1, Model.BlackboardModel.GetCounter("Sessions"));
        Assert.Equal(new DateTimeOffset(_player.Clock.UtcNow).ToUnixTimeSeconds(), Model.LastTimePlayed);
    }

    /// <summary>
    /// With 0 to 3 done, 4 is the next to play and open, while 5 waits for 4. 10 and -1 lie outside
    /// the ten story worlds and are locked, yet 2000 is open. The tower stays shut until the story
    /// is over.
    /// </summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(4, false)]
    [InlineData(5, true)]
    [InlineData(10, true)]
    [InlineData(-1, true)]
    [InlineData(2000, false)]
    [InlineData(PlayerModel.TowerModeWorldId, true)]
    public void A_world_opens_when_all_before_it_are_done(int world, bool isLocked)
    {
        Complete(0, 1, 2, 3);
        Assert.Equal(isLocked, Model.IsWorldLocked(world));
    }

    [Fact]
    public void The_story_ends_with_its_last_world()
    {
        Complete(0, 1, 2, 3);
        Assert.Equal((4, 5), (Model.GetLastStoryWorldUnlockedId(), Model.GetNextWorldId(4)));
        Complete(4, 5, 6, 7, 8, 9);
        // With the story done, the last unlocked world stays at 9, and -1 says that no world
        // follows.
        Assert.Equal((9, -1), (Model.GetLastStoryWorldUnlockedId(), Model.GetNextWorldId(9)));
        Assert.False(Model.IsWorldLocked(PlayerModel.TowerModeWorldId));
    }

    [Fact]
    public void All_rooms_complete_a_world_and_lock_its_difficulty()
    {
        // The number of rows for a world is its number of rooms, so world 1 is complete at 3.
        for (var room = 0; room < 3; room++)
            _player.GameData.RoomConfigurations.Add(new RoomConfigurationData { WorldId = 1 });
        Model.PlayedWorld = 1;
        Model.WorldAlternativeDifficulties = new() { [1] = WorldAlternativeDifficulty.TierTwo };
        Model.CompleteLevels(2);
        Assert.False(Model.IsWorldCompleted(1));
        Model.CompleteLevels(3);
        // A worse run afterwards must not lower the record of 3 or count the world as completed
        // again.
        Model.CompleteLevels(1);
        Assert.True(Model.IsWorldCompleted(1));
        Assert.Equal(WorldAlternativeDifficulty.TierTwoLocked, Model.WorldAlternativeDifficulties[1]);
        Assert.Equal((3, 1, 2), (Model.GetWorldCompletedLevels(1),
            Model.BlackboardModel.GetCounter("World.NumCompleted"), Model.BlackboardModel.GetCounter("World.NumReached")));
    }

    [Fact]
    public void Items_go_where_they_belong()
    {
        Model.InitializeNewPlayerModel();
        Model.StartSession("5.1.0");
        var converted = new RewardItemModel("ShardPlayer", -1, 5);
        // An item carrying a convert reward pays that instead: 7 Ring arrive and no ShardPlayer.
        converted.AddConvertReward(new RewardItemModel("Ring", -1, 7));
        var rewards = new RewardListModel();
        foreach (var reward in new[]
        {
            new("Soft", -1, 100), converted, new("KeyGold", -1, 1), new("BadgeFirst", -1, 1), new("BadgeSecond", -1, 2),
            new("EnergyMax", -1, 5), new("EnergyInfinite", -1, 10), new RewardItemModel("Nonsense", -1, 1),
        })
            rewards.AddReward(reward, combineSameRewards: false);
        Model.AddRewards(rewards);
        Model.AddRewards(null);

        var wallet = Model.CurrencyInventory;
        Assert.Equal((100, 7, 0), (wallet.SoftAmount, wallet.GetAmount("Ring"), wallet.GetAmount("ShardPlayer")));
        Assert.True(Model.NewKeysModel.IsNewKey("KeyGold") && !Model.NewKeysModel.IsNewKey("Soft"));
        // The first badge stays on display though a second came after it.
        Assert.Equal(("BadgeFirst", 1), Model.BadgeInventory.GetBadgeDisplayed());
        // EnergyMax raises the limit of 20 by its amount, 5.
        Assert.Equal(25, wallet.Energy.SoftLimit);
        Assert.True(wallet.Energy.RechargingTimerModel!.IsInfinite());
    }

    [Fact]
    public void Experience_raises_the_player_and_perks_raise_experience()
    {
        // Xp is the running total at which a level is left: 260 is past 100 and 250, so the player
        // stands at level 3.
        foreach (var (level, xp, reward) in new[] { (1, 100, ""), (2, 250, "Soft:10"), (3, 500, "Soft:10"), (4, 900, "") })
            _player.GameData.PlayerLevels.Add(new PlayerLevelsData { Level = level, Xp = xp, Rewards = reward });
        Model.AddItem(PlayerModel.PlayerXpId, 260, -1);
        var levels = Model.PlayerLevelModel;
        // 500 - 260 = 240 are still needed, and progress counts within the level: (260 - 250) /
        // (500 - 250) = 0.04.
        Assert.Equal((3, 260, 240, 0.04f), (levels.Level, levels.Xp, levels.XpNeededForNextLevel, levels.LevelProgress));
        Assert.Equal([2, 3], levels.CanCollectRewardForLevels);
        // The result tells whether a level was gained: 240 more reaches 500 and level 4, while
        // adding nothing gains none.
        Assert.True(levels.AddXp(240));
        Assert.False(levels.AddXp(0));
        // The sum is held at long.MaxValue instead of wrapping round, and the level ends one above
        // the last row, with a full bar.
        Assert.True(levels.AddXp(long.MaxValue));
        Assert.Equal(1f, levels.ShownProgress);
        Assert.Equal((5, long.MaxValue), (levels.Level, levels.Xp));

        _player.GameData.Perks.AddRange([new PerksData { Id = "FastLearner", EffectsStats = [1000] },
            new PerksData { Id = "BigBrain", EffectsStats = [500] }]);
        // Stats of 1000 and 500 count as 10 and 5 percent, so 100 becomes 115. "Other" has no row
        // and adds nothing.
        Assert.Equal(115, PlayerModel.ApplyXpPerkBonuses(["BigBrain", "Other", "FastLearner"], 100));
    }

    [Fact]
    public void Payments_are_remembered_for_ninety_days()
    {
        Model.AddSpent(4.99m);
        Model.AddSpent(0.99m);
        // The counter is in cents: 499 + 99 = 598.
        Assert.Equal((598, 2), (Model.BlackboardModel.GetCounter("Spent"), Model.BlackboardModel.GetCounter("IapCount")));
        _player.Clock.Advance(TimeSpan.FromDays(31).TotalSeconds);
        Model.AddSpent(2);
        // The first two payments are 31 days old, so only the 2 falls within 30 days, while 90
        // days take in 7.98.
        Assert.Equal((2m, 7.98m, 4.99m), (Model.GetSpentLastXDays(30), Model.GetSpentLastXDays(90), Model.GetMaxPaymentLastXDays(90)));
        _player.Clock.Advance(TimeSpan.FromDays(60).TotalSeconds);
        Model.StartSessionLate(0);
        // Now the first two are 91 days old, and the late session start drops them from the
        // history. The lifetime total keeps them.
        Assert.Equal((1, 7.98m), (Model.SpentHistory.Count, Model.Spent));
    }

    [Fact]
    public void The_start_chest_waits_for_rewards_and_opens_once()
    {
        _player.Config("Ads.StartChest.GachaBoxId", "Chest");
        _player.Box("Chest", "Soft", 10);
        // Run rewards not yet collected hold the chest back, and so does a last gacha result that
        // still has rewards to show.
        Model.CoreGameModel = new CoreGameModel { CanCollectRunRewards = true };
        Model.UpdateStartChest();
        Assert.False(Model.StartChestAdAvailable);

        Model.CoreGameModel = null;
        Model.GachaModel.LastGachaResult = new() { Rewards = [new("Soft", -1, 5)] };
        Model.UpdateStartChest();
        Assert.False(Model.StartChestAdAvailable);

        // As after a merge that gave nothing back.
        Model.GachaModel.LastGachaResult = new();
        Model.UpdateStartChest();
        var command = new CollectStartChestAdCommand("RewardMenuChest", isLegendary: false);
        Assert.Equal(ModelCommandErrorType.Ok, command.Execute());
        // The second try fails, so the balance and the counter below show one opening.
        Assert.Equal(ModelCommandErrorType.Error, command.Execute());
        Assert.Equal((10, 1), (Model.CurrencyInventory.SoftAmount, Model.BlackboardModel.GetCounter("Chest1")));
    }

    [Fact]
    public void Others_see_who_the_player_is()
    {
        var server = new FakeServer();
        // The server must be registered before the badge is added, since that sends the profile.
        _player.Add<INakamaService>(server);
        Model.InitializeNewPlayerModel();
        Model.PlayerName = "Pyle";
        var profile = new Dictionary<string, object?>();
        Model.GetPlayerProfileData(profile);
        Assert.Equal(("Pyle", "Player", 1), (profile["name"], profile["currentCharacter"], profile["characterLevel"]));
        Assert.DoesNotContain("badges", profile.Keys);

        Model.BadgeInventory.AddItem("BadgeFirst", 1, -1);
        // This is the full list of calls, so initializing and naming the player had sent nothing.
        Assert.Equal(["edit playerProfile"], server.Calls);
        Model.GetPlayerProfileData(profile);
        Assert.Equal("BadgeFirst", profile["badgeShown"]);
        Assert.Contains("\"characters\":[{\"I\":\"Player\",\"S\":0,\"L\":1}]", JsonSerialization.SerializeObject(profile));
    }

    [Fact]
    public void Who_restores_often_is_checked_online()
    {
        Model.CoreGameModel = new CoreGameModel();
        // Six restores are tolerated; the seventh turns the online check on.
        for (var i = 0; i < 6; i++)
            Model.OnModelRestored();
        Assert.False(Model.FeatureSwitchModel.HasFeature("OnlineCheckOnBuyShopItem"));
        Model.OnModelRestored();
        Assert.True(Model.FeatureSwitchModel.IsFeatureEnabled("OnlineCheckOnBuyShopItem"));
        Assert.Null(Model.CoreGameModel);
    }

    /// <summary>
    /// The player's own switch decides over the game data, and with neither the feature is on. A
    /// game data row also brings a level, so a feature can be enabled and still locked.
    /// </summary>
    [Theory]
    [InlineData(null, null, true, true)]
    [InlineData(null, true, true, false)]
    [InlineData(null, false, false, false)]
    [InlineData(true, false, true, false)]      // the player's own switch opens nothing before its level
    [InlineData(false, true, false, false)]
    public void Switches_are_the_players_then_the_games(bool? own, bool? inGameData, bool isEnabled, bool isUnlocked)
    {
        if (own is { } ownValue)
            Model.FeatureSwitchModel.AddFeature("Trials", ownValue);
        if (inGameData is { } enabled)
            _player.GameData.Features.Add(new FeaturesData { Id = "Trials", Enabled = enabled, UnlockPlayerLevel = 5 });
        Assert.Equal((isEnabled, isUnlocked), (FeatureSwitch.IsEnabled("Trials"), FeatureSwitch.IsUnlocked("Trials")));
        // At the required level the lock falls away, and only the switch decides.
        Model.PlayerLevelModel.Level = 5;
        Assert.Equal(isEnabled, FeatureSwitch.IsUnlocked("Trials"));
    }

    /// <summary>
    /// Sets the toggles directly instead of playing rooms, so the world counters stay untouched.
    /// The key must match the one the lock check reads.
    /// </summary>
    private void Complete(params int[] worlds)
    {
        foreach (var world in worlds)
            Model.BlackboardModel.SetToggle($"World.Completed.{world}", true);
    }
}
