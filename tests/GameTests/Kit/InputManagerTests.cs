using Drovane.Kit;

namespace Drovane.GameTests.Kit;

public sealed class InputManagerTests : IDisposable
{
    private readonly TestHero _hero = new();
    private readonly ScriptedInput _script = new();

    public InputManagerTests()
    {
        Input.Source = _script;
        _hero.Input.IsMobile = false;
    }

    public void Dispose() => _hero.Dispose();

    [Fact]
    public void A_button_goes_down_stays_comes_up_and_is_off_again_whoever_holds_it()
    {
        var jump = _hero.Input.Jump;
        var seen = new List<ButtonState>();
        _script.Hold(Key.Space);
        Look(2);
        jump.IsHeld = true;
        _script.Release(Key.Space);
        Look(1);
        jump.IsHeld = false;
        Look(2);
        Assert.Equal([ButtonState.ButtonDown, ButtonState.ButtonPressed, ButtonState.ButtonPressed, ButtonState.ButtonUp, ButtonState.Off],
            seen);

        void Look(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                _hero.Step();
                seen.Add(jump.State);
            }
        }
    }

    [Fact]
    public void A_tap_while_a_hit_stops_the_room_makes_the_hero_jump_right_after_it()
    {
        TestHero.Block(-5f, -1f, 10f, 1f);
        _hero.Step(10);
        Time.Scale = 0f;
        _script.Press(Key.Space);
        _hero.Step(5);
        Assert.Equal(0f, _hero.Y, 2);
        Time.Scale = 1f;
        _hero.Step();
        Assert.True(_hero.Controller.Speed.Y > 0f);
        _hero.Step(10);
        Assert.True(_hero.Controller.Speed.Y < 5f);
    }

    [Fact]
    public void Keys_and_stick_steer_unless_the_screen_does()
    {
        _script.Hold(Key.D);
        _hero.Step();
        Assert.Equal(Vector2.UnitX, _hero.Input.PrimaryMovement);
        _script.Release(Key.D);
        _script.LeftStick = new(0f, -0.7f);
        _hero.Step();
        Assert.Equal(new Vector2(0f, -0.7f), _hero.Input.PrimaryMovement);
        _hero.Input.IsMobile = true;
        _hero.Hold(0.5f);
        _hero.Step();
        Assert.Equal(new Vector2(0.5f, 0f), _hero.Input.PrimaryMovement);
    }
}
