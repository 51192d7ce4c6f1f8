namespace Drovane.EngineTests.Physics;

public sealed class CastTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    public enum Shape
    {
        Box,
        TurnedBox,
        Circle,
        Edge,
    }

    // Everything stands at (10, 0) and is 2 wide and high; the edge is a slope from (9, -1) to (11, 1).
    [Theory]
    [InlineData(Shape.Box, 0f, 9f, -1f, 0f)]
    [InlineData(Shape.Box, 0.99f, 9f, -1f, 0f)]
    [InlineData(Shape.Box, 1.01f, null, 0f, 0f)]
    [InlineData(Shape.TurnedBox, 0f, 8.5858f, -0.7071f, 0f)]
    [InlineData(Shape.TurnedBox, 0.5f, 9.0858f, -0.7071f, 0.7071f)]
    [InlineData(Shape.TurnedBox, 1.5f, null, 0f, 0f)]
    [InlineData(Shape.Circle, 0f, 9f, -1f, 0f)]
    [InlineData(Shape.Circle, 0.6f, 9.2f, -0.8f, 0.6f)]
    [InlineData(Shape.Circle, 1.01f, null, 0f, 0f)]
    [InlineData(Shape.Edge, 0.5f, 10.5f, -0.7071f, 0.7071f)]
    [InlineData(Shape.Edge, 1.5f, null, 0f, 0f)]
    public void A_ray_stops_at_the_surface(Shape shape, float height, float? at, float normalX, float normalY)
    {
        var collider = Place(shape);
        var met = Engine.Physics.Ray(new(0f, height), Vector2.UnitX, 20f, LayerMask.All, out var hit);
        Assert.Equal(at is not null, met);
        if (at is null)
            return;

        Assert.Same(collider, hit.Collider);
        Assert.Equal(at.Value, hit.Point.X, 3);
        Assert.Equal(height, hit.Point.Y, 3);
        Assert.Equal(at.Value / 20f, hit.Fraction, 3);
        Assert.Equal(normalX, hit.Normal.X, 3);
        if (normalY != 0f)
            Assert.Equal(normalY, hit.Normal.Y, 3);
    }

    [Theory]
    [InlineData(Shape.Box, 0f, 8.5f)]
    [InlineData(Shape.Box, 1.3f, 8.6f)]
    [InlineData(Shape.Box, 1.51f, null)]
    [InlineData(Shape.Circle, 0f, 8.5f)]
    [InlineData(Shape.Circle, 0.9f, 8.8f)]
    [InlineData(Shape.Edge, 0f, 9.2929f)]
    public void A_circle_stops_where_its_rim_touches(Shape shape, float height, float? middle)
    {
        Place(shape);
        var met = Engine.Physics.Cast(new(0f, height), Vector2.UnitX, 20f, 0.5f, LayerMask.All, out var hit);
        Assert.Equal(middle is not null, met);
        if (middle is null)
            return;

        Assert.Equal(middle.Value, hit.Centre.X, 3);
        Assert.Equal(0.5f, Vector2.Distance(hit.Centre, hit.Point), 3);
    }

    [Theory]
    [InlineData(Shape.Box, 0f, 0f, 8f)]
    [InlineData(Shape.Box, 45f, 0f, 7.5858f)]
    [InlineData(Shape.TurnedBox, 0f, 0f, 7.5858f)]
    [InlineData(Shape.Circle, 0f, 0f, 8f)]
    [InlineData(Shape.Edge, 0f, 1f, 9f)]
    [InlineData(Shape.Box, 0f, 2f, null)]   // slides along the top
    public void A_box_stops_where_it_touches(Shape shape, float turn, float height, float? middle)
    {
        Place(shape);
        var met = Engine.Physics.CastBox(new(0f, height), new(2f), turn, Vector2.UnitX, 20f, LayerMask.All, out var hit);
        Assert.Equal(middle, met ? MathF.Round(hit.Centre.X, 4) : null);
    }

    [Fact]
    public void What_touches_a_side_moves_along_and_away_but_not_into_it()
    {
        Place(Shape.Box);
        var resting = new Vector2(10f, 2f);
        Assert.False(Engine.Physics.CastBox(resting, new(2f), 0f, Vector2.UnitX, 5f, LayerMask.All, out _));
        Assert.False(Engine.Physics.CastBox(resting, new(2f), 0f, new(1f, 0.01f), 5f, LayerMask.All, out _));
        Assert.False(Engine.Physics.Cast(resting, Vector2.UnitX, 5f, 1f, LayerMask.All, out _));
        Assert.True(Engine.Physics.CastBox(resting, new(2f), 0f, new(1f, -0.01f), 5f, LayerMask.All, out var hit));
        Assert.Equal((0f, Vector2.UnitY), (hit.Distance, hit.Normal));
        Assert.True(Engine.Physics.Ray(new(10f, 0f), Vector2.UnitY, 5f, LayerMask.All, out hit));
        Assert.Equal(0f, hit.Distance);
    }

    [Fact]
    public void Answers_follow_what_moves_turns_grows_changes_layer_or_goes()
    {
        var parent = new SceneObject("Parent");
        var wall = new SceneObject("Wall", parent) { Position = new(5f, 0f) };
        var collider = wall.Add(new BoxCollider { Solid = true });

        Assert.Equal(4.5f, FromOrigin());
        parent.Position = new(2f, 0f);
        Assert.Equal(6.5f, FromOrigin());
        parent.LocalScale = new(2f, 2f);
        Assert.Equal(11f, FromOrigin());
        collider.Size = new(4f, 1f);
        Assert.Equal(8f, FromOrigin());
        wall.LocalRotation = 90f;
        Assert.Equal(11f, FromOrigin()!.Value, 3);
        wall.Layer = 3;
        Assert.Null(FromOrigin());
        wall.Layer = 0;
        Assert.NotNull(FromOrigin());
        collider.Solid = false;
        Assert.Null(FromOrigin());
        collider.Solid = true;
        parent.Active = false;
        Assert.Null(FromOrigin());
        parent.Active = true;
        Assert.NotNull(FromOrigin());
        wall.Destroy();
        Assert.Null(FromOrigin());

        static float? FromOrigin() =>
            Engine.Physics.Ray(default, Vector2.UnitX, 100f, LayerMask.OfLayer(0), out var hit, solids: true) ? hit.Distance : null;
    }

    [Fact]
    public void All_hits_come_nearest_first_and_a_full_buffer_keeps_the_nearest()
    {
        // Forty walls, placed without order, fill several blocks.
        for (var i = 0; i < 40; i++)
            new SceneObject("Wall" + i) { Position = new(3f + i * 7 % 40, 0f) }.Add(new BoxCollider { Size = new(0.5f, 4f) });
        Span<Hit> hits = new Hit[5];
        Assert.Equal(5, Engine.Physics.RayAll(default, Vector2.UnitX, 100f, LayerMask.All, hits));
        for (var i = 0; i < hits.Length; i++)
            Assert.Equal(2.75f + i, hits[i].Distance, 3);
        Assert.True(Engine.Physics.Ray(default, Vector2.UnitX, 100f, LayerMask.All, out var first));
        Assert.Equal(2.75f, first.Distance, 3);
    }

    [Theory]
    [InlineData(Shape.Box, 8.4f, 0f, 0)]
    [InlineData(Shape.Box, 8.6f, 0f, 1)]
    [InlineData(Shape.Box, 8.6f, 1.4f, 0)]     // past the corner, though the bounds overlap
    [InlineData(Shape.TurnedBox, 8.7f, 0.9f, 0)]
    [InlineData(Shape.Circle, 9f, 1.3f, 0)]
    [InlineData(Shape.Circle, 9.2f, 1.1f, 1)]
    [InlineData(Shape.Edge, 9f, 1f, 0)]
    [InlineData(Shape.Edge, 9.8f, 0.3f, 1)]
    public void A_circle_overlaps_the_shape_not_its_bounds(Shape shape, float x, float y, int expected)
    {
        Place(shape);
        Assert.Equal(expected, Engine.Physics.Overlap(new(x, y), 0.5f, LayerMask.All, new Collider[4]));
    }

    [Fact]
    public void Found_components_come_once_for_all_their_colliders()
    {
        var fighter = new SceneObject("Fighter");
        var body = fighter.Add<Body>();
        fighter.Add<BoxCollider>();
        new SceneObject("Head", fighter) { LocalPosition = new(0f, 1f) }.Add<CircleCollider>();
        var found = new List<Body>();
        Engine.Physics.Find(default, 3f, LayerMask.All, found);
        Assert.Equal([body], found);
        Assert.False(Engine.Physics.Ray(new(-5f, 0f), Vector2.UnitX, 10f, LayerMask.All, out _, but: fighter));
    }

    private static Collider Place(Shape shape)
    {
        var o = new SceneObject(shape.ToString()) { Position = new(10f, 0f) };
        if (shape == Shape.TurnedBox)
            o.Rotation = 45f;
        return shape switch
        {
            Shape.Circle => o.Add(new CircleCollider { Radius = 1f }),
            Shape.Edge => o.Add(new EdgeCollider { Points = [new(-1f, -1f), new(1f, 1f)] }),
            _ => o.Add(new BoxCollider { Size = new(2f) }),
        };
    }
}
