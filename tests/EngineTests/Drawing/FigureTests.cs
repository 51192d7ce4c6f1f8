namespace Drovane.EngineTests;

public sealed class FigureTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly Figure _figure;

    public FigureTests() => _figure = new SceneObject("Model") { Position = new(5, 2) }.Add(new Figure { Art = Art.Gunner });

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(0, 0, 0, false, 60, 60)]
    [InlineData(90, 0, 0, false, 0, 120)]    // up, around the shoulder
    [InlineData(0, 90, 0, false, -20, 100)]  // the whole body leans back, the arm with it
    [InlineData(0, 0, 10, false, 60, 70)]    // 10 of 200 upwards
    [InlineData(90, 0, 0, true, 0, 120)]
    [InlineData(0, 0, 0, true, -60, 60)]
    public void Shots_leave_where_the_posed_gun_points(float armTurn, float bodyTurn, float shift, bool mirrored, float x, float y)
    {
        _figure.Part("arm")!.Rotation = armTurn;
        _figure.Part("body")!.Rotation = bodyTurn;
        _figure.Part("root")!.Offset = new(0f, shift);
        _figure.FlipX = mirrored;
        AssertNear(new Vector2(5, 2) + new Vector2(x, y) / 120f, _figure.Part("arm")!.Muzzle);
    }

    [Fact]
    public void Another_piece_hangs_by_its_own_pivot()
    {
        _figure.Part("arm")!.Sprite = Art.Sprite(
            "<svg viewBox='0 0 50 50'><g id='gun' data-pivot='10,20' data-muzzle='50,10'><rect width='50' height='20'/></g></svg>");
        AssertNear(new Vector2(5, 2) + new Vector2(40, 70) / 120f, _figure.Part("arm")!.Muzzle);
    }

    [Fact]
    public void An_object_rides_on_a_part()
    {
        var hat = new SceneObject("Hat", _figure.Object) { LocalPosition = new(0.5f, 0.5f) };
        hat.Add(new Rider { Part = "arm" });
        _figure.Part("arm")!.Rotation = 90f;
        _world.Step();
        AssertNear(new Vector2(5f, 2f) + new Vector2(0f, 1f), hat.Position);
        Assert.Equal(90f, hat.Rotation, 3);
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.001f, $"{actual} is not {expected}");
}
