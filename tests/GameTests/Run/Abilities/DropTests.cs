using Drovane.GameTests.Run.Weapons;
using Drovane.Model.Rewards;
using Drovane.Run;
using Drovane.Run.Abilities;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.GameTests.Run.Abilities;

public sealed class DropTests : IDisposable
{
    private readonly ShootingRange _range = new();

    public void Dispose() => _range.Dispose();

    [Theory]
    [InlineData(TargetTypes.Ground, 1)]
    [InlineData(TargetTypes.Boss, 10)]
    public void Death_lets_go_of_everything_it_carried(TargetTypes type, int collectables)
    {
        Assets.Add("Tests/Collectable.xml", """<Object Name="Collectable"><Candy/></Object>""");
        ShootingRange.AddPool("CoreGameReward");
        ShootingRange.AddPool("Tests/Collectable");
        _range.AddRows("Carrier");
        _range.Data.Enemies[^1].TargetTypes.Add(type);
        var enemy = _range.AddTarget("Carrier", 5f, id: "Carrier", equip: o => o.Add<CharacterDropOnDeath>());
        _range.Step(2);
        var drops = enemy.FindAbility<CharacterDropOnDeath>()!;
        drops.AddReward(new RewardItemModel("Soft", 0, 25));
        drops.AddReward(new RewardItemModel("HealthKit", 0, 1));
        drops.SetCollectable("Candy");
        Assert.Empty(All<RewardDrop>());

        enemy.Health!.Kill();
        Assert.Equal(["HealthKit 1", "Soft 25"], All<RewardDrop>().Select(drop => $"{drop.ItemId} {drop.Amount}").Order());
        Assert.All(All<RewardDrop>(), drop => Assert.True(Vector2.Distance(drop.Position, enemy.Position) < 0.2f));
        Assert.Equal(collectables, All<Candy>().Count(candy => candy.Icon == "Candy"));
    }

    private static List<T> All<T>() where T : class
    {
        var found = new List<T>();
        Scenes.FindAll(found);
        return found;
    }
}

public sealed class Candy : Component, ICollectable
{
    public string Icon { get; private set; } = "";

    public void SetIcon(string spriteId) => Icon = spriteId;

    public void AddExternalForce(float x, float y) { }
}
