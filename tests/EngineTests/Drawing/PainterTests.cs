namespace Drovane.EngineTests;

public sealed class PainterTests
{
    private static readonly Region Whole = new(0, Vector2.Zero, Vector2.One);

    private readonly Painter _painter = new();

    [Fact]
    public void Only_another_page_multiplying_and_a_second_flash_cost_a_draw_call()
    {
        var square = new Box(0, 0, 1, 1);
        _painter.Quad(Whole, square, Matrix3x2.Identity, Color.White);
        _painter.Quad(Whole, square, Matrix3x2.Identity, Color.White, blend: Blend.Add);
        _painter.Quad(Whole, square, Matrix3x2.Identity, Color.White, new Color(1, 0, 0, 0.5f));
        _painter.Quad(Whole, square, Matrix3x2.Identity, Color.White, new Color(1, 0, 0, 0.8f));
        _painter.PushClip(new(0, 0, 0.5f, 0.5f));
        _painter.Quad(Whole, square, Matrix3x2.Identity, Color.White);
        _painter.PopClip();
        _painter.Quad(Whole, square, Matrix3x2.Identity, Color.White, new Color(0, 1, 0));
        _painter.Quad(Whole, square, Matrix3x2.Identity, Color.White, blend: Blend.Multiply);
        _painter.Quad(Whole with { Page = 1 }, square, Matrix3x2.Identity, Color.White);
        _painter.Quads.Close();
        Assert.Equal([20, 4, 4, 4], _painter.Quads.Runs.Select(r => r.Count));
    }

    [Theory]
    [InlineData(0, 0, 10, 10, 100f)]     // untouched
    [InlineData(5, 2, 20, 20, 40f)]
    [InlineData(10, 10, 20, 20, 0f)]     // touches a corner only
    [InlineData(2, 2, 3, 3, 1f)]
    public void What_lies_outside_the_clips_is_cut_off(float left, float bottom, float right, float top, float area)
    {
        _painter.PushClip(new(-5, -5, 50, 50));
        _painter.PushClip(new(left, bottom, right, top));
        _painter.Quad(Whole, new(0, 0, 10, 10), Matrix3x2.Identity, Color.White);
        Assert.Equal(area, Area(), 3);
        // The picture is cut, not squeezed: every corner shows what it showed before.
        foreach (var v in _painter.Quads.Vertices)
            Assert.True(Vector2.Distance(v.Uv, new(v.Place.X / 10f, 1f - v.Place.Y / 10f)) < 0.001f);
    }

    [Fact]
    public void Turned_shapes_are_cut_along_the_clip_too()
    {
        _painter.PushClip(new(0, -100, 100, 100));
        _painter.Quad(Whole, new(-10, -10, 10, 10), Matrix3x2.CreateRotation(MathF.PI / 4f), Color.White);
        Assert.Equal(200f, Area(), 2);
    }

    private float Area()
    {
        var sum = 0f;
        var v = _painter.Quads.Vertices;
        for (var i = 0; i < v.Length; i += 4)
            for (var j = 0; j < 4; j++)
            {
                var (a, b) = (v[i + j].Place, v[i + (j + 1) % 4].Place);
                sum += (a.X * b.Y - b.X * a.Y) / 2f;
            }
        return sum;
    }
}
