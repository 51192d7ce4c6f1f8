using Drovane.Kit;
using Drovane.Run.Combat;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.GameTests.Run.Combat;

public sealed class FightTests
{
    [Fact]
    public void Hero_and_three_enemies_fight_it_out()
    {
        using var fray = new Fray();
        var hero = fray.Hero;
        var enemies = new[] { fray.AddEnemy(x: 5f), fray.AddEnemy(x: 8f), fray.AddEnemy("Toad", 11f) };
        Assert.Equal([1000, 1000, 5000], enemies.Select(enemy => enemy.Health!.CurrentHealth));

        var shot = Fray.Shoot(hero);
        var hits = enemies.Select(enemy =>
        {
            var count = 0;
            for (; enemy.Object.Active && count < 100; count++)
                enemy.Health!.Damage(1, shot.Object);
            return count;
        });
        Assert.Equal([10, 10, 50], hits);
        Assert.Equal((3, 1), (fray.Run.EnemiesKilled, fray.Run.EnemiesBossKilled));
        Assert.Equal((70, 7000), (fray.Run.RoomToRoomState.EnemyHitCount, fray.Run.RoomToRoomState.EnemyHitDamageDealed));
    }

    [Fact]
    public void An_enemy_hurts_whoever_touches_it_once_a_second()
    {
        using var fray = new Fray();
        var hero = fray.Hero;
        fray.AddEnemy(x: 0.3f).Controller.Enabled = false;
        hero.Controller.Enabled = false;
        fray.World.Run(0.5);
        Assert.Equal(900, hero.Health!.CurrentHealth);
        fray.World.Run(1);
        Assert.Equal(800, hero.Health.CurrentHealth);
        Assert.Equal((800, 2), (fray.Run.RoomToRoomState.Health, fray.Run.NumberTimesHit));
    }

    [Fact]
    public void The_hero_dies_once_and_gets_up_again()
    {
        using var fray = new Fray();
        var hero = fray.Hero;
        var enemy = fray.AddEnemy();
        hero.Health!.Damage(5000, enemy.Object);
        fray.World.Step();
        Assert.Equal((0, CharacterCondition.Dead, true), (hero.Health.CurrentHealth, hero.Condition.Current, hero.Object.Active));

        hero.Health.Revive();
        hero.Revive();
        fray.World.Step();
        Assert.Equal((1000, CharacterCondition.Normal), (hero.Health.CurrentHealth, hero.Condition.Current));
    }

    [Fact]
    public void An_extra_life_counts_once_in_a_run()
    {
        using var fray = new Fray((ModifierTypes.ExtraLife, 1, OperationTypes.Absolute));
        var hero = fray.Hero;
        var enemy = fray.AddEnemy();
        hero.Health!.Damage(5000, enemy.Object);
        Assert.Equal((1000, true), (hero.Health.CurrentHealth, fray.Run.IsExtraLifeUsed));

        fray.World.Run(2);
        hero.Health.Damage(5000, enemy.Object);
        Assert.Equal((0, CharacterCondition.Dead), (hero.Health.CurrentHealth, hero.Condition.Current));
    }

    [Fact]
    public void With_its_leader_everybody_falls()
    {
        using var fray = new Fray();
        var leader = fray.AddEnemy("Toad", equip: o => o.Add(new KillAllEnemiesOnDeath { DelayTime = 0.5f }));
        var others = new[] { fray.AddEnemy(x: 5f), fray.AddEnemy(x: 8f) };
        others[0].Health!.OnDeath += () => fray.SendEnemy();
        leader.Health!.Kill();
        Assert.All(others, enemy => Assert.True(enemy.Object.Active));
        fray.World.Run(0.6);
        Assert.All(fray.Room.Enemies, enemy => Assert.False(enemy.Object.Active));
        Assert.Equal(4, fray.Run.EnemiesKilled);
    }

    [Fact]
    public void Who_plays_by_dashing_hurts_by_touch_but_only_in_a_dash()
    {
        using var fray = new Fray();
        var (hero, enemy) = (fray.Hero, fray.AddEnemy());
        hero.EnableProtoMode();
        enemy.Health!.Damage(100, hero.Object);
        Assert.Equal(1000, enemy.Health.CurrentHealth);
        hero.Movement.Change(MovementState.Dashing);
        enemy.Health.Damage(100, hero.Object);
        hero.Health!.Damage(100, enemy.Object);
        Assert.Equal((900, 1000), (enemy.Health.CurrentHealth, hero.Health.CurrentHealth));
    }
}
