using Drovane.Run.Effects;

namespace Drovane.GameTests.Run.Combat;

public sealed class CrowdTests
{
    [Fact]
    public void A_room_full_of_hits_leaves_no_garbage()
    {
        using var fray = new Fray();
        var hero = fray.Hero;
        var enemies = Enumerable.Range(0, 59).Select(i => fray.AddEnemy(x: 5f + i * 0.5f)).ToArray();
        var shot = Fray.Shoot(hero).Object;
        for (var i = 0; i < 10; i++)
            Round();
        Assert.Equal(0, Garbage.LeftBy(() =>
        {
            for (var i = 0; i < 100; i++)
                Round();
        }));
        Assert.All(enemies, enemy => Assert.Equal(800, enemy.Health!.CurrentHealth));

        void Round()
        {
            foreach (var enemy in enemies)
            {
                enemy.Health!.CurrentHealth = enemy.Health.MaximumHealth;
                enemy.Health.Damage(1, shot);
                enemy.Health.Damage(1, shot);
                enemy.StartDamageOverTime(new(3, 1, 1f, DamageOverTimeType.Fire), hero);
            }
            fray.World.Step();
        }
    }
}
