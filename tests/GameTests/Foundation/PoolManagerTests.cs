namespace Drovane.GameTests.Foundation;

public sealed class PoolManagerTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly PoolManager _pools = new SceneObject("Pools").Add(new PoolManager());
    private readonly SceneObject _room = new("Room") { Tag = "CoreGamePoolContainer" };
    private readonly SceneObject _spark = new("Spark", active: false);

    public PoolManagerTests() => ServiceLocator.Register(() => _pools, replace: true);

    public void Dispose()
    {
        ServiceLocator.Remove<PoolManager>();
        _world.Dispose();
    }

    [Fact]
    public void Copies_come_from_the_pool_and_return_to_it()
    {
        _pools.CreatePoolIfNotExists(_spark, 2, allowGrow: false);
        var first = _pools.Spawn("Spark", o => Assert.False(o.Active))!;
        var second = _pools.Spawn(_spark)!;
        Assert.True(first.ActiveInScene && second.ActiveInScene);
        Assert.Null(_pools.Spawn("Spark"));

        _pools.Despawn(first);
        Assert.Null(_pools.Spawn("Spark"));
        _world.Step();
        Assert.Same(first, _pools.Spawn("Spark"));

        _pools.CreatePoolIfNotExists(_spark, 5, allowGrow: false);
        Assert.Equal(3, _pools.GetPool("Spark")!.Free);
        _pools.DespawnAll();
        Assert.False(first.Active || second.Active);
    }

    [Fact]
    public void Object_without_a_pool_is_copied_and_destroyed()
    {
        var copy = _pools.Spawn(new SceneObject("Lone"), _ => Assert.Fail())!;
        Assert.True(copy.ActiveInScene);
        Assert.Null(_pools.Spawn("Lone"));

        _pools.Despawn(copy);
        Assert.False(copy.IsAlive);
    }

    [Fact]
    public void Living_object_becomes_the_template()
    {
        var source = new SceneObject("Guest");
        _pools.CreatePoolFromObjectIfNotExists(source, "Variant", 1, allowGrow: true);
        _pools.CreatePoolFromObjectIfNotExists(new SceneObject("Guest"), "Variant", 3, allowGrow: true);

        Assert.Equal((false, true), (source.Active, source.IsAlive));
        Assert.Equal(3, _pools.GetPool("Variant")!.Free);
        Assert.NotSame(source, _pools.Spawn("Variant"));
    }

    [Fact]
    public void Pools_last_as_long_as_their_room()
    {
        _pools.CreatePoolIfNotExists(_spark, 1, allowGrow: true);
        var other = new SceneObject("Next room");
        other.Add(new PoolPreAllocate { Pools = { new Pool { Template = _spark, Size = 1 } } });

        // It found the name taken, so its end must not take the pool away.
        other.Destroy();
        _world.Step();
        Assert.True(_pools.PoolExists("Spark"));

        _room.Destroy();
        _world.Step();
        Assert.False(_pools.PoolExists("Spark"));
    }
}
