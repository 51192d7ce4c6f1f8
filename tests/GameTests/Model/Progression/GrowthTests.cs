using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;

namespace Drovane.GameTests.Model.Progression;

/// <summary>Heroes and pets: bought, levelled, starred.</summary>
public sealed class GrowthTests : IDisposable
{
    private readonly SmallCollection _player = new();

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(30, 25, 0, 0, ModelCommandErrorType.Ok, 0, 5)]
    [InlineData(80, 25, 0, 0, ModelCommandErrorType.Ok, 30, 25)]
    [InlineData(30, 15, 0, 0, ModelCommandErrorType.Error, 30, 15)]
    [InlineData(50, 0, 3, 2, ModelCommandErrorType.NotEnoughCurrency, 50, 0)]
    [InlineData(50, 0, 3, 3, ModelCommandErrorType.Ok, 0, 0)]
    public void A_hero_drinks_its_own_tea_first(int fire, int blend, int references, int referencesHeld, ModelCommandErrorType expected,
        int fireLeft, int blendLeft)
    {
        _player.Data.CharacterPromotions.Add(new() { Id = "Player", Level = 1, Materials = references });
        _player.Give(("Soft", 100), ("ChLvlUpCurFire", fire), ("ChLvlUpCurRainbow", blend), ("CharacterPromotion", referencesHeld));

        Assert.Equal(expected, SmallCollection.Do(new UpgradeCharacterCommand("Player", onlyTestIfSuccess: true)));
        Assert.Equal((1, 100), (_player.Hero.Level, _player.Have("Soft")));

        Assert.Equal(expected, SmallCollection.Do(new UpgradeCharacterCommand("Player", onlyTestIfSuccess: false)));
        var succeeded = expected == ModelCommandErrorType.Ok;
        Assert.Equal((succeeded ? 2 : 1, succeeded ? 0 : 100), (_player.Hero.Level, _player.Have("Soft")));
        Assert.Equal((fireLeft, blendLeft), (_player.Have("ChLvlUpCurFire"), _player.Have("ChLvlUpCurRainbow")));
        Assert.Equal(succeeded ? 0 : referencesHeld, _player.Have("CharacterPromotion"));
    }

    // Shards that no further star needs become rings.
    [Theory]
    [InlineData(3, "ShardPlayer", 60, 20, 0)]
    [InlineData(4, "ShardPlayer", 87, 0, 111)]
    [InlineData(8, "SuperShardPlayer", 20, 12, 0)]
    [InlineData(9, "SuperShardPlayer", 21, 0, 96)]
    public void A_star_costs_its_price(int stars, string shards, int held, int left, int rings)
    {
        _player.Hero.Stars = stars;
        _player.Give((shards, held));
        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new UpgradeCharacterStarCommand("Player", onlyTestIfSuccess: false)));
        Assert.Equal((stars + 1, left, rings), (_player.Hero.Stars, _player.Have(shards), _player.Have("Ring")));
    }

    [Fact]
    public void On_the_first_track_a_line_is_bought_for_all_levels()
    {
        _player.Data.ProgressionRewards.Add(new() { PlayerLevel = 30, Tiers = ["Soft:5", "Soft:70"] });
        _player.Model.PlayerLevelModel.Level = 30;
        var collect = new CollectPlayerProgressionRewardCommand(1, 30);
        Assert.Equal(ModelCommandErrorType.Error, SmallCollection.Do(collect));
        var product = PlayerProgressionRewardsModel.GetStoreProductId(1)!;
        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new BuyPlayerProgressionRewardsTierCommand(product)));
        Assert.Equal([ModelCommandErrorType.Ok, ModelCommandErrorType.Error], [SmallCollection.Do(collect), SmallCollection.Do(collect)]);
        Assert.Equal(70, _player.Have("Soft"));
    }

    [Fact]
    public void A_pet_grows_on_biscuits()
    {
        _player.Data.PetCharacterPromotions.Add(new() { Id = "Dog", Level = 2, Materials = 2 });
        _player.Give(("Soft", 500), ("PetTreat", 59), ("PetMedal", 2), ("PetSuperShardDog", 17));
        for (var i = 0; i < 2; i++)
            Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new UpgradePetCommand("Dog", onlyTestIfSuccess: false)));
        Assert.Equal(ModelCommandErrorType.Error, SmallCollection.Do(new UpgradePetCommand("Dog", onlyTestIfSuccess: false)));
        Assert.Equal((3, 300, 19, 0), (_player.Pet.Level, _player.Have("Soft"), _player.Have("PetTreat"), _player.Have("PetMedal")));

        _player.Pet.Stars = 9;
        SmallCollection.Do(new UpgradePetStarCommand("Dog", onlyTestIfSuccess: false));
        Assert.Equal((10, 0, 21), (_player.Pet.Stars, _player.Have("PetSuperShardDog"), _player.Have("Ring")));
    }

    [Fact]
    public void A_portrait_is_hung_once()
    {
        _player.AddHero("Coal", ElementalTypes.Fire);
        _player.Give(("ShardCoal", 25));
        Assert.True(_player.Model.CharactersModel.CanUnlockOrStarUpgradeAnyCharacter());
        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new BuyCharacterCommand("Coal")));
        var coal = _player.Model.CharactersModel.Get("Coal")!;
        Assert.Equal((1, 2, 15), (coal.Level, coal.Stars, _player.Have("ShardCoal")));

        coal.Stars = 4;
        Assert.Equal(ModelCommandErrorType.Error, SmallCollection.Do(new BuyCharacterCommand("Coal")));
        Assert.Equal((4, 15), (coal.Stars, _player.Have("ShardCoal")));
    }

    [Theory]
    [InlineData(0, 0, 10)]
    [InlineData(0, 45, 15)]         // two stars, then 15 missing for the third
    [InlineData(4, 50, 0)]
    [InlineData(5, 0, -1)]
    public void Players_see_how_far_their_shards_reach(int stars, int held, int missing)
    {
        _player.Hero.Stars = stars;
        _player.Give(("ShardPlayer", held));
        Assert.Equal(missing, _player.Hero.GetShardsNeededToNextStarUpUsingAllOwnedShards());
        Assert.Equal(missing is 0 or -1, _player.Hero.CanUpgradeToMaxStarsWithCurrentShards);
    }

    [Fact]
    public void A_refusal_changes_nothing()
    {
        _player.Data.Upgrades.Add(new() { Id = "Pace", Level = 1 });
        _player.Data.UpgradesEconomy.Add(new() { Price = 100 });
        _player.Data.Keepsakes.Add(new() { Id = "Joker", CurrencyType = CurrencyType.FragmentJoker, UnlockFragments = 5 });
        _player.Data.SkillTrees.Add(new() { Id = 1, RingsCost = 3 });
        _player.Data.Skins.Add(new() { Id = "Chef", Owner = "Player" });
        _player.Services.Config("Skin.NeedShards.0", 10);
        _player.Services.Config("Skin.Cost.0", 10);
        _player.Services.Box("ScrapRewardRarity0", "ComponentRainbow", 1);
        var gown = _player.AddEquipment("Gown");
        IModelCommand[] commands =
        [
            new BuyCharacterCommand("Nobody"), new BuyCharacterCommand("Player"), new BuyPetCommand("Dog"),
            new UpgradeCharacterCommand("Player", false), new UpgradePetCommand("Dog", false), new UpgradePetCommand("Cat", false),
            new UpgradeCharacterStarCommand("Player", false), new UpgradePetStarCommand("Dog", false),
            new CharacterSkillTreeLearnCommand("Player", 0, 0), new CharacterSkillTreeResetCommand("Player"),
            new PetCharacterSkillTreeLearnCommand("Dog", 0, 0), new PetCharacterSkillTreeResetCommand("Dog"),
            new UpgradeEquipmentItemCommand(gown.Uid),
            new ScrapEquipmentItemCommand(gown.Uid),
            new FuseEquipmentItemsCommand([gown.Uid, gown.Uid, gown.Uid], true),
            new FuseEquipmentItemsDeluxeCommand([gown.Uid, 7], true),
            new UseMagicItemCommand(CurrencyType.MagicItemGymPass, "Player", 1),
            new EquipItemCommand(99, 0), new UnequipItemCommand(gown.Uid),
            new BuyKeepsakeCommand("Joker"), new UpgradeKeepsakeCommand("Joker"), new UnlockSkinCommand("Player", "Chef"),
            new SetCurrentSkinCommand("Player", "Chef"), new LevelUpUpgradeCommandInit(), new LevelUpUpgradeCommand(),
            new MasteryUpgradeCommand(new("Pace", 1)), new MasteryResetCommand(new("Pace", 1)),
            new CollectPlayerProgressionLevelRewardCommand(0, 5), new BuyPlayerProgressionLevelRewardsTierCommand("hat"),
        ];
        var before = _player.Save();
        foreach (var command in commands)
        {
            Assert.NotEqual(ModelCommandErrorType.Ok, command.Execute());
            Assert.True(before == _player.Save(), command.GetType().Name);
        }
    }
}
