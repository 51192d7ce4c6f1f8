namespace Drovane.EngineTests;

public sealed class ViewTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly Vector2 _size = Screen.Size;

    public void Dispose()
    {
        Screen.Size = _size;
        _world.Dispose();
    }

    [Theory]
    [InlineData(1920, 1080, 0, 0, 1920)]
    [InlineData(1280, 720, 0, 0, 1920)]
    [InlineData(1600, 1200, 0, 150, 1920)]      // narrow: bars above and below
    [InlineData(2560, 1080, 0, 0, 2560)]        // wide: more to see
    [InlineData(3840, 1080, 480, 0, 2880)]      // wider than anything is drawn: bars at the sides
    public void A_window_shows_1920_to_2880_by_1080_units(int width, int height, int beside, int above, float canvasWidth)
    {
        Screen.Size = new(width, height);
        Assert.Equal(new Vector2(beside, above), Screen.View.Min);
        Assert.Equal(canvasWidth, Screen.CanvasSize.X, 1);
        Assert.Equal(Vector2.Zero, Screen.ToCanvas(new(beside, height - above)));
        Assert.Equal(Screen.CanvasSize, Screen.ToCanvas(new(width - beside, above)));
    }

    [Fact]
    public void The_camera_shows_18_cells_and_finds_its_way_back()
    {
        var camera = new SceneObject("Camera") { Position = new(3, -2) }.Add<Camera>();
        Assert.Same(camera, Camera.Main);
        Assert.Equal(new Box(-13, -11, 19, 7), camera.Bounds);
        Assert.Equal(new Vector2(960 + 60, 540 + 120), camera.ToScreen(new(4, 0)));

        (camera.Zoom, camera.Rotation) = (4.5f, 30f);
        Assert.True(Vector2.Distance(new(5, 1), camera.ToWorld(camera.ToScreen(new(5, 1)))) < 0.001f);
    }

    [Theory]
    [InlineData(60, 600, 1)]
    [InlineData(59.94, 600, 1)]       // drifts, but never doubles a step
    [InlineData(144, 600, 1)]
    [InlineData(30, 600, 2)]
    [InlineData(4, 200, 5)]           // what is too slow loses time instead of piling it up
    public void Ten_seconds_are_600_steps_whatever_the_screen(double picturesPerSecond, int steps, int mostAtOnce)
    {
        var pacer = new StepPacer();
        var (count, most) = (pacer.Advance(0d), 0);
        for (var i = 0; i < picturesPerSecond * 10; i++)
        {
            var now = pacer.Advance(1d / picturesPerSecond);
            (count, most) = (count + now, Math.Max(most, now));
        }
        Assert.InRange(count, steps - 2, steps + 2);
        Assert.Equal(mostAtOnce, most);
    }
}
