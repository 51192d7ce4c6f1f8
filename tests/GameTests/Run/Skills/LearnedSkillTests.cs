using Drovane.Data;
using Drovane.GameTests.Model.Run;
using Drovane.GameTests.Run.Perks;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using static Drovane.GameTests.Run.Perks.EffectTests;
using Scene = Drovane.GameTests.Run.Perks.EffectTests.Scene;

namespace Drovane.GameTests.Run.Skills;

/// <summary>
/// A hero plays the same scene twice, without a skill of its tree and with it, and something that a player sees must come out greater.
/// </summary>
public sealed class LearnedSkillTests
{
    private const string Coat = "ArmorTechUniform";
    private const string CoinSlot = "WeaponCoinBlaster";

    private static readonly Dictionary<string, Scene> Cases = new()
    {
        ["Hp Percent"] = room => room.Hero.Health!.MaximumHealth,
        ["Hp Percent for all"] = room => room.Hero.Health!.MaximumHealth,
        ["HpArmorHp Percent"] = room => room.Hero.Health!.MaximumHealth - room.Run.StatsCalculator!.GetBaseHitPointsNoArmor(),
        ["Damage Percent"] = Dealt(),
        ["Damage Percent for all"] = Dealt(),
        ["Damage Boss"] = DealtTo("EnemyBossBoilerKing"),
        ["Damage Flying"] = DealtTo("EnemyLampwasp"),
        ["BaseAttack Percent"] = Dealt(),
        ["AttackSpeed"] = Dealt(seconds: 12),
        ["CritChance"] = Dealt(seconds: 60),
        ["CritDamage"] = Dealt(seconds: 60),

        ["Defense Melee"] = room => HealthAfter(room, () => room.HurtHero(room.AddEnemy(15f))),
        ["Defense Ranged"] = Spared(),
        ["Dodge"] = WithLuck(Spared()),
        ["Block"] = WithLuck(Spared()),
        ["HealingBonus"] = room => HealthAfter(room, () => room.Hero.Heal(100)),
        ["ExtraLife"] = room => HealthAfter(room, () => room.HurtHero(room.Room.Enemies[0], 1_000_000)),
        ["StunTime Percent"] = room =>
        {
            room.Hero.Stun(2f);
            return -Frames(room, 3, () => room.Hero.IsStunned);
        },
        ["ProjectileSpeed Percent"] = ShotLag,
        ["MovementSpeed"] = Walked,
        ["JumpHeight"] = Height,

        ["BattleCoins"] = room => Found(NextRoom(room), "Soft"),
        ["BattlePlayerXp"] = room => Found(NextRoom(room), "PlayerXp"),
        ["RunXp"] = room =>
        {
            Do(NextRoom(room), new CompleteRoomCommand { TimeSpent = 20, CurrentHealth = 500 });
            return room.Run.XpGainedInRun;
        },
        ["PlayerXP"] = room =>
        {
            room.Run.CoreGameRewards!.AddReward(new RewardItemModel("PlayerXp", -1, 100), combineSameRewards: true);
            Do(room, new CoreGameApplyBonusReward());
            return room.Run.CoreGameRewards.GetAmountForItemId("PlayerXp");
        },
        ["StartRoomHealBuf"] = room =>
        {
            room.Run.RoomToRoomState.Health = 100;
            return NextRoom(room).Run.RoomToRoomState.Health;
        },
        ["CashingInPerkCoinBonus"] = room =>
        {
            Dealt(seconds: 60)(NextRoom(room));
            return Found(room, "Soft");
        },
        ["LevelUpPerkXpBonus"] = WithLuck(room => Found(NextRoom(room), "PlayerXp")),
        ["EnemyHealDrop"] = room => Drawn(room, "EnemyDrop", static id => id == "HealthKit"),
        ["MaterialDropRate"] = room => Drawn(room, "Room1", static id => id.StartsWith("Component", StringComparison.Ordinal)),
        ["EquipmentDrop"] = room => Drawn(room, "Room1", RewardIds.IsEquipment),
    };

    // Active skills have a table of their own.
    public static TheoryData<string> Skills =>
        [.. CastMembers.Data.SkillTrees.Where(static skill => skill.Param != "Latest").Select(NameOf).Distinct()];

    [Theory, MemberData(nameof(Skills))]
    public void A_learned_skill_makes_a_difference(string skill)
    {
        var (without, with) = (Play(skill, isLearned: false), Play(skill, isLearned: true));
        Assert.True(with > without, $"{with} with it, {without} without");
    }

    [Theory]
    [InlineData(CoinSlot, "CashingInPerkCoinBonus")]
    [InlineData(Coat, "LevelUpPerkXpBonus")]
    public void Gear_that_a_skill_improves_pays_without_it(string gear, string skill) =>
        Assert.True(Play(skill, isLearned: false) > Play(skill, isLearned: false, without: gear));

    private static double Play(string skill, bool isLearned, string without = "")
    {
        var row = CastMembers.Data.SkillTrees.Find(row => NameOf(row) == skill)!;
        using var room = new PerkRoom(() => Prepare(row, isLearned, without));
        Rng.Source = new Random(7);
        return Cases[skill](room);
    }

    private static string NameOf(SkillTreeData row) => $"{row.Effect} {row.Param}".Trim() + (row.AllHeroes ? " for all" : "");

    // Past the first reference. A skill that helps everybody is learned by somebody who stays at home.
    private static void Prepare(SkillTreeData row, bool isLearned, string gearAtHome)
    {
        var player = S.PlayerModel;
        var hero = player.CharactersModel.AddCharacter(S.GameData.Characters.Find(hero => hero.SkillTreeId == row.Id)!.Id)!;
        hero.Level = 21;
        if (isLearned)
            hero.SkillTreeModel!.Learn(row.Level, row.Index);
        var played = row.AllHeroes ? player.CharactersModel.AddCharacter("Froggy")! : hero;
        played.Level = hero.Level;
        player.CurrentCharacter = played.Id;

        var gear = player.EquipmentModel;
        foreach (var (id, type) in new[] { (CoinSlot, EquipmentType.Weapon), (Coat, EquipmentType.Armor) })
            if (id != gearAtHome)
                gear.Equip(gear.AddEquipment(id, 0), gear.FindTargetSlotIndex(type));
    }

    private static PerkRoom NextRoom(PerkRoom room)
    {
        room.Run.CurrentRoomNumber = 2;
        return Do(room, new StartRoomCommand());
    }

    private static PerkRoom Do(PerkRoom room, IModelCommand command)
    {
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(command));
        return room;
    }

    private static double Found(PerkRoom room, string item) => room.Run.CurrentRoomRewards!.GetAmountForItemId(item);

    private static Scene DealtTo(string id) => room =>
    {
        var enemy = room.AddEnemy(3f, id: id);
        room.World.Run(6);
        return enemy.Health!.MaximumHealth - enemy.Health.CurrentHealth;
    };

    // Of as many boxes as a long evening opens.
    private static double Drawn(PerkRoom room, string box, Func<string, bool> counts) => Enumerable.Range(0, 3000).Sum(_ =>
        S.PlayerModel.GachaModel.GetGachaRewards(box, gachaRules: room.Run.GachaRules)?.Rewards.Count(reward => counts(reward.Id)) ?? 0);
}
