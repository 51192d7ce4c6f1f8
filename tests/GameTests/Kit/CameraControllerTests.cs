/*
 * Tests how the camera follows a running and jumping hero, keeps within the room and shakes. The
 * constructor builds floor, room and camera, lets the hero settle and puts the camera on it, so
 * the tests start from rest.
 */
using Drovane.Kit;

namespace Drovane.GameTests.Kit;

public sealed class CameraControllerTests : IDisposable
{
    private readonly TestHero _hero = new();
    private readonly CameraController _camera;

    public CameraControllerTests()
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        new SceneObject("Room").Add(new LevelManager { LevelBounds = new(-40f, -1f, 40f, 17f) });
        // Stays inactive until both components are on it, so that the controller wakes up with its
        // Camera in place.
        var o = new SceneObject("Camera", active: false);
        o.Add<Camera>();
        _camera = o.Add(new CameraController());
        o.Active = true;
        _camera.Target = _hero.Character.Object;
        _hero.Step(5);
        _camera.JumpToTarget();
    }

    public void Dispose() => _hero.Dispose();

    [Fact]
    public void Looks_ahead_of_who_runs_and_never_out_of_the_room()
    {
        _hero.Hold(1f);
        _hero.Step(120);
        Assert.InRange(_camera.Position.X - _hero.X, 0.2f, 2.5f);
        _hero.Step(400);
        // By now the hero has run past 40, but the edge of the picture must stop there.
        Assert.Equal(40f, _camera.Camera.Bounds.Right, 0.01f);
        Assert.Equal(-1f, _camera.Camera.Bounds.Bottom, 0.01f);
    }

    [Fact]
    public void Stays_calm_while_somebody_jumps_and_trembles_only_when_told()
    {
        // Moves the lower edge far away; otherwise the room itself would hold the camera still.
        LevelManager.Instance!.LevelBounds = new(-40f, -40f, 40f, 40f);
        _camera.JumpToTarget();
        var place = _camera.Position;
        _hero.Input.Jump.IsHeld = true;
        _hero.Step(40);
        Assert.Equal(place.Y, _camera.Position.Y, 0.9f);
        _hero.Input.Jump.IsHeld = false;
        _hero.Step(120);
        Assert.Equal(place.Y, _camera.Position.Y, 0.02f);

        _camera.Shake(0.5f, 0.5f, 1f);
        var furthest = 0f;
        // These 40 steps are 0.67 seconds, by which time the shaking has to be over and the height
        // restored.
        for (var i = 0; i < 40; i++)
        {
            _hero.Step();
            furthest = MathF.Max(furthest, Vector2.Distance(place, _camera.Position));
        }
        Assert.InRange(furthest, 0.1f, 0.4f);
        Assert.Equal(place.Y, _camera.Position.Y, 0.02f);
        Assert.False(_camera.IsShaking);
    }
}
