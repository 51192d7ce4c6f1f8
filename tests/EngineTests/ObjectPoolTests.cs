namespace Drovane.EngineTests;

public sealed class ObjectPoolTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly ObjectPool _pool = new(new SceneObject("Shot", active: false), size: 2, mayGrow: false);

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Copies_are_handed_out_inactive_and_again_from_the_next_frame_on()
    {
        var first = _pool.Take()!;
        Assert.False(first.Active);
        first.Active = true;
        Assert.NotNull(_pool.Spawn(new Vector2(1, 2)));
        Assert.Null(_pool.Take());

        first.Active = false;
        Assert.Null(_pool.Take());
        _world.Step();
        Assert.Same(first, _pool.Take());
    }

    [Fact]
    public void A_pool_that_may_grow_stops_at_its_most()
    {
        var sparks = new ObjectPool(new SceneObject("Spark", active: false)) { Most = 3 };
        for (var i = 0; i < 3; i++)
            Assert.NotNull(sparks.Spawn(Vector2.Zero));
        Assert.Null(sparks.Spawn(Vector2.Zero));

        sparks.ReturnAll();
        _world.Step();
        Assert.NotNull(sparks.Spawn(Vector2.Zero));
    }

    [Fact]
    public void Tweens_of_one_life_do_not_reach_into_the_next()
    {
        var number = _pool.Spawn(Vector2.Zero)!;
        Tween.Move(number, new(0, 5), 1f);
        number.Active = false;
        _world.Step();
        number.Position = Vector2.Zero;
        _world.Run(0.5);
        Assert.Equal(Vector2.Zero, number.Position);
    }

    [Fact]
    public void Copies_destroyed_with_their_room_are_forgotten()
    {
        _pool.Spawn(Vector2.Zero)!.Destroy();
        _pool.Spawn(Vector2.Zero)!.Destroy();
        _world.Step();
        Assert.Empty(_pool.Live);
        Assert.Equal(0, _pool.Free);
        Assert.NotNull(_pool.Take());
    }
}
