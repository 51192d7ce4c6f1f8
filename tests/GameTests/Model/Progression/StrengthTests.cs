using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Social;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.GameTests.Model.Progression;

/// <summary>How strong heroes and pets are, with everything that helps them.</summary>
public sealed class StrengthTests : IDisposable
{
    private readonly SmallCollection _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Damage_adds_up_from_hero_pets_and_weapon()
    {
        _player.Data.EquipmentStatsCurves.Add(new() { Level = 1, Values = [50] });
        _player.Data.Equipments[0].BaseEffects.Add(ModifierTypes.WeaponBaseDamage);
        _player.Data.Equipments[0].BaseEffectTargets.Add(TargetTypes.All);
        _player.Data.Equipments[0].BaseEffectOperations.Add(OperationTypes.Absolute);
        _player.Services.Config("ArsenalBonus.Multiplier", 0);
        _player.Model.EquipmentModel.Equip(_player.AddEquipment("Tap").Uid, 0);
        _player.Hero.Level = 4;
        var stats = Measure();
        stats.AddStats([new(ModifierTypes.BaseAttackDamage, 10), new(ModifierTypes.PetBonusDamage, 5),
            new(ModifierTypes.WeaponBaseDamage, 2000, OperationTypes.Percent),
                new(ModifierTypes.BaseAttackDamage, 1500, OperationTypes.Percent)]);
        Assert.Equal((205, 136), (stats.GetBaseDamage(includeWeapon: true), stats.GetBaseDamage(includeWeapon: false)));
    }

    [Theory]
    [InlineData("Player", 10, true, 500)]
    [InlineData("Player", 10, false, 0)]        // before the last level-up
    [InlineData("Player", 9, true, 0)]
    [InlineData("Coal", 10, false, 500)]        // another hero's, for everybody
    [InlineData("Coal", 9, true, 0)]
    public void Promotions_count_from_the_next_level(string promoted, int level, bool addLastLevelPromotion, int expected)
    {
        _player.AddHero("Coal", ElementalTypes.Fire);
        _player.Model.CharactersModel.AddCharacter("Coal");
        _player.Model.CharactersModel.Get(promoted)!.Level = level;
        _player.Data.CharacterPromotions.Add(new()
        {
            Id = promoted, Level = 9, AllHeroes = true, Effect = ModifierTypes.Block, EffectOperation = OperationTypes.Percent,
                EffectTarget = TargetTypes.All, EffectValue = 500,
        });
        Assert.Equal(expected, Measure(addLastLevelPromotion).GetStatPercentage(ModifierTypes.Block));
    }

    [Theory]
    [InlineData(4, 0, 0)]
    [InlineData(5, 40, 0)]
    [InlineData(9, 280, 12)]
    [InlineData(10, 280, 28)]
    public void Pets_with_many_stars_help_every_hero(int stars, int health, int damage)
    {
        _player.Data.PetCharacters[0].HeroBaseHitPoints.AddRange([40, 80, 160]);
        _player.Data.PetCharacters[0].HeroBaseDamage.AddRange([4, 8, 16]);
        _player.Pet.Stars = stars;
        var stats = Measure();
        Assert.Equal((800 + health, 100 + damage), (stats.GetBaseHitPoints(), stats.GetBaseDamage(includeWeapon: false)));
    }

    [Theory]
    [InlineData("Character", "Player", "", 700)]
    [InlineData("Character", "Fire", "", 700)]
    [InlineData("Character", "Ice", "", 0)]
    [InlineData("Skin", "Chef", "", 700)]
    [InlineData("Skin", "Chef", "Coal", 0)]
    [InlineData("Equipment", "Gown", "", 700)]
    [InlineData("Equipment", "Duster", "", 0)]
    [InlineData("PetStatToPlayer", "Dog", "", 700)]
    public void Live_ops_help_who_they_name(string type, string id, string info, int expected)
    {
        _player.Data.LiveOps.Add(new() { Type = type, Id = id, Info = info, Effect = "Dodge", Value = 7, StartDate = "2000-01-01",
            Duration = "99999d" });
        _player.Model.SkinsModel.DebugUnlockSkin("Player", "Chef");
        _player.Model.SkinsModel.SetCurrentSkin("Player", "Chef");
        _player.Model.EquipmentModel.Equip(_player.AddEquipment("Gown").Uid, 1);
        _player.AddEquipment("Duster");
        _player.Model.EquipmentModel.SetEquippedPet("Dog");
        Assert.Equal(expected, Measure().GetStatPercentage(ModifierTypes.Dodge));
    }

    [Fact]
    public void Events_and_boosts_change_what_a_hero_can_do()
    {
        _player.Data.LiveEvents.Add(new() { Id = "Drill", EnemyVulnerability = "Fire", VulnerabiliyEffect = 2000,
            GameRules = [CoreGameRule.NoDodge] });
        _player.Model.LiveEventsModel.PlayedEventId = "Drill";
        _player.Model.CoreGameModel = new() { CharacterId = "Player", AlternateDifficultyLevel = 5 };
        _player.Give(("Boost/Card/CoreGameStat/Attack/5", 3));
        var stats = Measure();
        Assert.Equal(2000, stats.GetStatPercentage(ModifierTypes.ElementalDamageBonus));
        var boosts = new List<StatModifier>();
        stats.GetStatModifiers(boosts, ModifierTypes.ProjectileAttackDamage, OperationTypes.Percent);
        Assert.Equal([500, 500, 500], boosts.Select(stat => stat.Value));
        Assert.Equal(0, stats.GetStatPercentage(ModifierTypes.Dodge));

        _player.Model.LiveEventsModel.PlayedEventId = null;
        Assert.Equal(700, Measure().GetStatPercentage(ModifierTypes.Dodge));
    }

    [Fact]
    public void An_opponent_brings_its_own_bonuses_and_none_of_ours()
    {
        _player.Model.SkinsModel.Skins["Player"] = ["Chef"];
        _player.Data.Skins.Add(new() { Id = "Chef", Owner = "Player" });
        _player.Data.SkinBoosts.Add(new() { Effect = new() { ["CharacterHealth"] = 9000 } });
        var snapshot = new BorrowedCharacter
        {
            CharacterId = "Player", Character = new() { Id = "Player", Level = 1 }, WardrobeHpBonus = 50, PetBonusHp = 30,
                PetBonusDamage = -1,
            HeroPromotionBonuses = [new() { ModifierType = ModifierTypes.HitPoints, Value = 1000, OperationType = OperationTypes.Percent,
                TargetType = TargetTypes.All }],
        };
        var stats = new DrovaneStatsCalculator(rebuild: false);
        stats.RebuildForEnemyPlayer(snapshot, null);
        Assert.Equal((965, 100), (stats.GetBaseHitPoints(), stats.GetBaseDamage(includeWeapon: true)));
        Assert.Equal(9800, Measure().GetBaseHitPoints());
    }

    [Fact]
    public void A_pet_gets_its_strength_from_promotions_keepsakes_and_its_hero()
    {
        var row = _player.Data.PetCharacters[0];
        row.BaseDamage = [100];
        row.DamageGain = [20];
        row.AttackSpeed = 1500;
        _player.Data.PetCharacters.Add(new() { Id = "Cat" });
        _player.Model.PetCharactersModel.AddCharacter("Cat")!.Level = 10;
        _player.Pet.Level = 10;
        foreach (var id in new[] { "Dog", "Cat" })
            _player.Data.PetCharacterPromotions.Add(new()
            {
                Id = id, Level = 9, AllPets = true, Effect = ModifierTypes.BaseAttackDamage, EffectOperation = OperationTypes.Percent,
                    EffectTarget = TargetTypes.All, EffectValue = 500,
            });
        _player.Data.Keepsakes.Add(new() { Id = "Joker", BonusEffect = ModifierTypes.PetDamage,
            BonusEffectOperation = OperationTypes.Percent, BonusEffectTarget = TargetTypes.All, BonusEffectValue = 1000 });
        _player.Model.KeepsakesModel.AddKeepsake("Joker");

        var stats = new DrovanePetStatsCalculator(rebuild: false);
        stats.RebuildForCharacter("Dog", addLastLevelPromotion: true);
        Assert.Equal(141, stats.GetBaseDamage(includeWeapon: true));        // (100 + 18) × 1.2

        var hero = Measure();
        hero.AddStat(new(ModifierTypes.PetAttackSpeedAndDamage, 3000));
        _player.Model.CoreGameModel = new() { StatsCalculator = hero };
        stats.RebuildForCharacter("Dog", addLastLevelPromotion: true);
        Assert.Equal((177, 1950), (stats.GetBaseDamage(includeWeapon: true), stats.GetStat(ModifierTypes.AttackSpeed)));

        Assert.Equal(129, new DrovaneTempPetStatsCalculator(row, 0, 10).GetBaseDamage(includeWeapon: true));
        Assert.Equal(118, new DrovaneTempPetStatsCalculator(row, 0, 5).GetBaseDamage(includeWeapon: true));    // (100 + 8) × 1.1
        Assert.Equal(500, Assert.Single(PetStatsCalculatorBase.ComputeAllPetsPromotionBonuses("Dog")).Value);
        Assert.Equal(1000, Assert.Single(DrovanePetStatsCalculator.ComputeAllPetsPromotionBonusesResolved(null)).Value);
    }

    private static DrovaneStatsCalculator Measure(bool addLastLevelPromotion = true)
    {
        var stats = new DrovaneStatsCalculator(rebuild: false);
        stats.RebuildForCharacter("Player", addLastLevelPromotion);
        return stats;
    }
}
