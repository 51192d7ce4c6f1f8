namespace Drovane.EngineTests;

public sealed class BlockTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly Sprite _sheet = Art.Sprite("<svg viewBox='0 0 180 180' data-tiles='3 3'><rect width='180' height='180'/></svg>");

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Blocks_are_solid_and_join_until_one_moves()
    {
        var (floor, wall, lift) = (Add(0, -8, 32, 2), Add(-15, 0, 2, 14), Add(4, -3, 3, 1));
        Assert.Equal(new Box(-16, -9, 16, -7), floor.Require<BoxCollider>().Bounds);
        Assert.True(floor.Require<BoxCollider>().Solid);
        Stage.Sort();
        Assert.Same(floor.Group, lift.Group);

        lift.Position += new Vector2(0f, 0.1f);
        Stage.Sort();
        Assert.Same(floor.Group, wall.Group);
        Assert.NotSame(floor.Group, lift.Group);
    }

    private Block Add(float x, float y, float width, float height) =>
        new SceneObject("Block") { Position = new(x, y) }.Add(new Block { Sprite = _sheet, Size = new(width, height) });
}
