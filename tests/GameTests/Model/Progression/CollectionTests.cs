/*
 * Tests what a player collects and improves: skins, keepsakes, upgrades, mastery, level rewards
 * and teams. Each test fills the tables of a SmallCollection, hands out currency with Give, runs
 * commands through Do and compares the result and the balance from Have. Tables and settings go in
 * before the commands that read them. Several tests repeat a command to show that it doesn't pay
 * out or charge twice.
 */
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.GameTests.Model.Progression;

/// <summary>Skins, keepsakes, stat upgrades, teams and the rewards along the player's levels.</summary>
public sealed class CollectionTests : IDisposable
{
    private readonly SmallCollection _player = new();

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// A missing shard costs a tenth of 300, so 4 shards leave 6 x 30 = 180 to pay: 300 held
    /// becomes 120, and 179 is one short. A left of -1 marks a refusal.
    /// </summary>
    [Theory]
    [InlineData(0, 300, 0)]
    [InlineData(4, 300, 120)]
    [InlineData(10, 300, 300)]          // shards enough: nothing to pay
    [InlineData(4, 179, -1)]
    public void Shards_make_a_skin_cheaper(int shards, int held, int left)
    {
        _player.Data.Skins.Add(new() { Id = "Chef", Owner = "Player", Rarity = 2 });
        _player.Data.SkinBoosts.Add(new() { Rarity = 2, Effect = new() { ["CharacterAttack"] = 5 } });
        _player.Services.Config("Skin.NeedShards.2", 10);
        _player.Services.Config("Skin.Cost.2", 300);
        _player.Services.Config("Skin.Shard2Skin.2", 150);
        _player.Give(("Skin/Player/Chef", shards), ("Skin", held));
        var skins = _player.Model.SkinsModel;

        var result = SmallCollection.Do(new UnlockSkinCommand("Player", "Chef"));
        // A refused unlock must leave the balance as it was.
        Assert.Equal(left == -1 ? (ModelCommandErrorType.Error, held) : (ModelCommandErrorType.Ok, left), (result, _player.Have("Skin")));
        if (left == -1)
            return;

        // An owned skin can't be bought again.
        Assert.Equal(ModelCommandErrorType.Error, SmallCollection.Do(new UnlockSkinCommand("Player", "Chef")));
        SmallCollection.Do(new SetCurrentSkinCommand("Player", "Chef"));
        Assert.Equal(("Chef", 5), (skins.GetCurrentCharacterSkin(), Assert.Single(skins.GetStatModifiers()).Value));
        _player.Model.AddRewards(_player.Model.GachaModel.GetGachaRewards("Skin/Player/Chef:20"));
        // Shards of an owned skin turn into currency at 150 percent: 20 become 30. The zero also
        // shows that the shards used for unlocking are gone.
        Assert.Equal((left + 30, 0), (_player.Have("Skin"), skins.GetShardsOwned("Player", "Chef")));
    }

    [Fact]
    public void Keepsakes_are_as_strong_together_as_the_weakest()
    {
        AddKeepsake("Joker", ModifierTypes.GloveDamageResistance, 300);
        AddKeepsake("GoldenApple", ModifierTypes.HealthKitDropChance, 100);
        // The blank slot in the set must not count as a keepsake that is missing.
        _player.Data.KeepsakeSets.Add(new() { Id = "Pair", Keepsakes = ["Joker", "", "GoldenApple"], BonusEffect = ModifierTypes.Equipment,
            BonusEffectValue = 100 });
        var keepsakes = _player.Model.KeepsakesModel;
        // Unlocking takes 10, the first star 10 and the second 15. Joker's 35 pay for all three;
        // GoldenApple's 25 leave 5, too few for its second star.
        _player.Give(("FragmentJoker", 35), ("FragmentGoldenApple", 25));
        foreach (var id in new[] { "Joker", "GoldenApple" })
        {
            Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new BuyKeepsakeCommand(id)));
            Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new UpgradeKeepsakeCommand(id)));
        }

        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new UpgradeKeepsakeCommand("Joker")));
        Assert.Equal(ModelCommandErrorType.NotEnoughCurrency, SmallCollection.Do(new UpgradeKeepsakeCommand("GoldenApple")));
        // The set has the lower star count of its two, 1. A keepsake's own effect is its value
        // times stars plus one, so GoldenApple gives 100 x 2 = 200.
        Assert.Equal((1, 200), (keepsakes.GetSetStars("Pair"), keepsakes.GetHealthKitDropChance()));
        // Joker gives 300 x 3 = 900. The four entries of 100 come from the set's Equipment bonus,
        // and the drop chance isn't among the stats.
        Assert.Equal([900, 100, 100, 100, 100], keepsakes.GetStatModifiers().Select(stat => stat.Value));
        Assert.Equal(ModifierTypes.DamageResistance, keepsakes.GetStatModifiers()[0].ModifierType);
    }

    [Fact]
    public void Fragments_nobody_needs_become_coins()
    {
        AddKeepsake("Joker", ModifierTypes.HitPoints, 1);
        // Ten stars use up the ten upgrade prices that AddKeepsake sets, so further fragments have
        // no use.
        _player.Model.KeepsakesModel.AddKeepsake("Joker")!.Stars = 10;
        _player.Model.PlayerLevelModel.Level = 20;
        _player.Services.Box("Box", "KeepsakeFragmentRarity0", 5);
        _player.Model.AddRewards(_player.Model.GachaModel.GetGachaRewards("Box"));
        // Five fragments pay 15000 coins, 3000 apiece, and none is kept.
        Assert.Equal((0, 15000), (_player.Have("FragmentJoker"), _player.Have("Soft")));
    }

    [Fact]
    public void Upgrades_that_lag_behind_are_drawn()
    {
        // StatValue equals the level, so the stats compared below read directly as levels. The
        // last row of an upgrade is marked IsBoost.
        foreach (var id in new[] { "Pace", "Health", "Coins", "Plate" })
            _player.Data.Upgrades.AddRange(Enumerable.Range(1, id == "Plate" ? 2 : 10).Select(level => new UpgradesData
            {
                Id = id, Level = level, StatModifier = ModifierTypes.HitPoints, StatValue = level,
                    IsBoost = level == 10 || (id == "Plate" && level == 2) ? 1 : 0,
            }));
        var upgrades = _player.Model.UpgradesModel;
        upgrades.StartSession();
        foreach (var (id, level) in new[] { ("Pace", 2), ("Health", 5), ("Coins", 6), ("Plate", 1) })
            upgrades.GetUpgrade(id)!.Level = level;
        // Select is lazy: the draws happen while the next line enumerates them, with the levels
        // set above.
        var drawn = Enumerable.Range(0, 100).Select(_ => upgrades.DrawUpgrade(new()));
        // Coins is 4 levels above Pace and is left out, while Health, 3 above, still takes part.
        // Plate has only its IsBoost row left, so it can't be drawn though it is lowest.
        Assert.Equal(["Health", "Pace"], drawn.Distinct().Order());
        // Force wins over both Exclude and the distance in levels.
        Assert.Equal("Coins", upgrades.DrawUpgrade(new() { Force = "Coins", Exclude = "Coins" }));
        Assert.Null(upgrades.DrawUpgrade(new() { Exclude = "Pace,Health,Coins" }));

        // With a boost all count as one higher, and never less than the last step.
        SmallCollection.Do(new BuyUpgradesBoostCommand());
        upgrades.GetUpgrade("Coins")!.MasteryBoostLevel = 7;
        // Pace 2, Health 5 and Plate 1 rise by one. Coins would be 6 + 7 + 1 = 14 but is held at
        // its last row, 10.
        Assert.Equal([3, 6, 10, 2], upgrades.GetStatModifiers().Select(stat => stat.Value));
        // After an hour the boost is over; Coins still reaches 13 by mastery and stays at 10.
        _player.Services.Clock.Advance(3600);
        Assert.Equal([2, 5, 10, 1], upgrades.GetStatModifiers().Select(stat => stat.Value));
    }

    [Fact]
    public void An_upgrade_is_paid_once_and_raised_once()
    {
        _player.Data.Upgrades.Add(new() { Id = "Pace", Level = 1 });
        _player.Data.UpgradesEconomy.Add(new() { Price = 100 });
        _player.Give(("Soft", 250));
        // A second init before the upgrade is collected succeeds but takes no more coins: 250 -
        // 100 = 150.
        for (var i = 0; i < 2; i++)
            Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new LevelUpUpgradeCommandInit()));
        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new LevelUpUpgradeCommand()));
        Assert.Equal(ModelCommandErrorType.Error, SmallCollection.Do(new LevelUpUpgradeCommand()));
        Assert.Equal((1, 150), (_player.Model.UpgradesModel.GetNumberLevelUps(), _player.Have("Soft")));
        // Pace has a single row, so one level-up reaches the end.
        Assert.True(_player.Model.UpgradesModel.MaxedOut);
    }

    [Fact]
    public void Mastery_can_be_taken_back()
    {
        _player.Data.UpgradeMasteryEconomy.AddRange([new() { Price = 2, LevelBoost = 1 },
            new() { MasteryLevel = 1, Price = 3, LevelBoost = 3 }]);
        _player.Give(("MasteryPoint", 6), ("Hard", 100));
        var pace = new UpgradeItemModel("Pace", 4);
        for (var i = 0; i < 2; i++)
            Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new MasteryUpgradeCommand(pace)));
        Assert.Equal(ModelCommandErrorType.NotEnoughCurrency, SmallCollection.Do(new MasteryUpgradeCommand(pace)));
        // The boost is that of the row reached, 3, not the sum of 1 and 3. Points left are 6 - 2 -
        // 3 = 1.
        Assert.Equal((3, 1), (pace.MasteryBoostLevel, _player.Have("MasteryPoint")));
        SmallCollection.Do(new MasteryResetCommand(pace));
        // The reset gives back the 5 points spent and takes the 100 Hard.
        Assert.Equal((0, 6, 0), (pace.MasteryLevel, _player.Have("MasteryPoint"), _player.Have("Hard")));
    }

    /// <summary>
    /// The tier bought covers level 21 but not 20. Tier 0 needs no purchase, and at 30 the player
    /// hasn't reached 41.
    /// </summary>
    [Theory]
    [InlineData(0, 20, ModelCommandErrorType.Ok)]
    [InlineData(2, 20, ModelCommandErrorType.Error)]        // another group of levels
    [InlineData(2, 21, ModelCommandErrorType.Ok)]
    [InlineData(3, 21, ModelCommandErrorType.Error)]        // not bought
    [InlineData(0, 41, ModelCommandErrorType.Error)]        // not reached
    public void Rewards_wait_along_the_levels(int tier, int level, ModelCommandErrorType expected)
    {
        _player.Data.ProgressionLevelRewards.AddRange(new[]
            { 20, 21, 41 }.Select(at => new ProgressionRewardData { PlayerLevel = at, Tiers = ["Hard:5", "Hard:6", "Hard:7", "Hard:8"] }));
        _player.Model.PlayerLevelModel.Level = 30;
        Assert.Equal(ModelCommandErrorType.Ok,
            SmallCollection.Do(new BuyPlayerProgressionLevelRewardsTierCommand(PlayerProgressionLevelRewardsModel.GetStoreProductId(1,
                2)!)));
        Assert.Equal(19.99m, _player.Model.Spent);
        Assert.Equal(expected, SmallCollection.Do(new CollectPlayerProgressionLevelRewardCommand(tier, level)));
        // Fails in every case: a reward once taken is gone, and a refusal stays a refusal.
        Assert.Equal(ModelCommandErrorType.Error, SmallCollection.Do(new CollectPlayerProgressionLevelRewardCommand(tier, level)));
        // The amounts rise with the tier, so the balance shows which one was paid: tier 2 gives 7.
        Assert.Equal(expected == ModelCommandErrorType.Ok ? 5 + tier : 0, _player.Have("Hard"));
    }

    [Fact]
    public void Teams_keep_their_places()
    {
        var teams = _player.Model.TeamSelectiomModel;
        SmallCollection.Do(new SaveTeamSelectionTeamIndex(1));
        Assert.Null(teams.GetCurrentTeam());
        SmallCollection.Do(new SaveTeamSelectionCommand(3, ["Player"]));
        // Saving to place 3 makes the list four long, with the places before it kept, and also
        // makes that team current.
        Assert.Equal((4, "Player"), (teams.Teams.Count, Assert.Single(teams.GetCurrentTeam()!)));
        teams.SetElementalTeam(ElementalTypes.None, ["Player"]);
        // A team for None is not stored.
        Assert.Null(teams.GetElementalTeam(ElementalTypes.None));
    }

    /// <summary>
    /// Adds a keepsake with room for ten stars. Its currency is "Fragment" plus the id, so Give and
    /// Have must use that name.
    /// </summary>
    private void AddKeepsake(string id, ModifierTypes effect, int value) => _player.Data.Keepsakes.Add(new()
    {
        Id = id, BonusEffect = effect, BonusEffectValue = value, CurrencyType = CurrencyTypes.Parse("Fragment" + id),
        UnlockFragments = 10, UpgradeFragments = [10, 15, 20, 25, 30, 35, 40, 45, 50, 55],
    });
}
