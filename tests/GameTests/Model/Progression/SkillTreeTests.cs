using Drovane.Model.Commands;
using Drovane.Model.Progression;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.GameTests.Model.Progression;

public sealed class SkillTreeTests : IDisposable
{
    private readonly SmallCollection _player = new();

    // One skill at the root, two on each of the next levels, one at the top.
    public SkillTreeTests()
    {
        foreach (var (level, index, rings) in new[] { (0, 0, 5), (1, 0, 10), (1, 1, 10), (2, 0, 20), (2, 1, 20), (3, 0, 40) })
        {
            _player.Data.SkillTrees.Add(new() { Id = 1, Level = level, Index = index, RingsCost = rings, SoftCost = 100, StarNeeded = level,
                Effect = "Dodge", Value1 = level });
            _player.Data.PetSkillTrees.Add(new() { Level = level, Index = index, RingsCost = rings, PerkEffect = "Hop" });
        }
    }

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData("", 0, 0, true)]
    [InlineData("", 1, 0, false)]
    [InlineData("0", 0, 0, false)]
    [InlineData("0", 1, 1, true)]
    [InlineData("0 11", 2, 1, true)]
    [InlineData("0 11", 2, 0, false)]
    [InlineData("0 11 21", 3, 0, true)]
    [InlineData("0 11", 3, 0, false)]
    public void A_skill_grows_on_the_one_below(string learned, int level, int index, bool expected)
    {
        var tree = _player.Hero.SkillTreeModel!;
        tree.Learned.AddRange(learned.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse));
        Assert.Equal(expected, tree.CanLearn(level, index));
    }

    [Fact]
    public void Pets_that_took_the_other_way_are_told()
    {
        var tree = _player.Pet.SkillTreeModel!;
        tree.Learned.AddRange([0, 11, 21]);
        Assert.True(tree.OnWrongPath(2, 0) && tree.OnWrongPath(1, 0));
        Assert.False(tree.OnWrongPath(3, 0) || tree.OnWrongPath(2, 1) || tree.OnWrongPath(0, 0));
    }

    [Fact]
    public void Skills_cost_rings_and_coins_and_rings_come_back()
    {
        _player.Hero.Stars = 1;
        _player.Give(("Ring", 40), ("Soft", 250), ("Hard", 100));
        Assert.True(_player.Hero.CanLearnNewSkill);
        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new CharacterSkillTreeLearnCommand("Player", 0, 0)));
        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new CharacterSkillTreeLearnCommand("Player", 1, 1)));
        Assert.Equal(ModelCommandErrorType.Error, SmallCollection.Do(new CharacterSkillTreeLearnCommand("Player", 2,
            1)));        // a star is missing
        Assert.Equal((25, 50), (_player.Have("Ring"), _player.Have("Soft")));

        _player.Hero.Stars = 2;
        Assert.Equal(ModelCommandErrorType.NotEnoughCurrency, SmallCollection.Do(new CharacterSkillTreeLearnCommand("Player", 2, 1)));
        Assert.Equal(ModelCommandErrorType.Ok, SmallCollection.Do(new CharacterSkillTreeResetCommand("Player")));
        Assert.Empty(_player.Hero.SkillTreeModel!.Learned);
        Assert.Equal((40, 50, 0), (_player.Have("Ring"), _player.Have("Soft"), _player.Have("Hard")));
        Assert.Equal(15, _player.Model.GachaModel.LastGachaResult!.GetAmountForItemId("Ring"));
    }

    [Fact]
    public void Of_active_skills_the_last_one_counts_and_some_help_everybody()
    {
        _player.Data.SkillTrees[1].Param = "Latest";
        _player.Data.SkillTrees[2].Param = "Latest";
        _player.Data.SkillTrees[3].AllHeroes = true;
        var tree = _player.Hero.SkillTreeModel!;
        tree.Learned.AddRange([0, 11, 10, 20]);
        Assert.Equal([0, 200, 100], tree.GetStatModifiers().Select(stat => stat.Value));
        Assert.Equal(0, tree.GetSkillTaggedLatest()!.Index);
        Assert.Equal([200], tree.GetStatModifiers(useAllHeroes: true).Select(stat => stat.Value));
    }

    [Theory]
    [InlineData("Hp", "Percent", 5, "HitPoints 500% All")]
    [InlineData("Hp", "", 5, "HitPoints 5 All")]
    [InlineData("HpArmorHp", "", 5, "HitPoints 5 All, ArmorHitPoints 5 All")]
    [InlineData("Damage", "Boss", 10, "ProjectileAttackDamage 1000% Boss")]
    [InlineData("Damage", "boss", 10, "ProjectileAttackDamage 1000% None")]
    [InlineData("Defense", "Ranged, Boss", 3, "AbsoluteDamageResistance 300% Ranged, Boss")]
    [InlineData("Defense", "", 3, "")]
    [InlineData("Dodge", "", 0, "Dodge 0% All")]
    [InlineData("RunXp", "", 0, "")]
    [InlineData("ExtraLife", "", 3, "ExtraLife 1 All")]
    [InlineData("hp", "", 5, "")]
    public void Effects_in_the_game_data_mean_stats(string effect, string param, int value, string expected) =>
        Assert.Equal(expected, string.Join(", ", Drovane.Model.Run.StatsCalculatorHelper.GetStat(effect, param, value, 0).Select(stat =>
            $"{stat.ModifierType} {stat.Value}{(stat.OperationType == OperationTypes.Percent ? "%" : "")} {stat.TargetType}")));
}
