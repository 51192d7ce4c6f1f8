using Drovane.GameTests.Kit;
using Drovane.Kit;
using Drovane.Run.Abilities;

namespace Drovane.GameTests.Run.Abilities;

public sealed class HeroMovementTests : IDisposable
{
    private TestHero? _made;

    private TestHero Hero => _made!;

    public void Dispose() => _made?.Dispose();

    [Fact]
    public void It_counts_as_jumping_for_a_while_after_it_landed()
    {
        Make(o => o.Add<CharacterJump>());
        TestHero.Block(-50f, -1f, 100f, 1f);
        var jump = Hero.Character.Object.Get<CharacterJump>()!;
        var changes = new List<bool>();
        jump.OnJumpingOrJustLandedStatusChanged += changes.Add;
        Hero.Step(10);
        Assert.False(jump.IsJumpingOrJustJumped(0.5f));
        Hero.Input.Jump.IsHeld = true;
        for (var i = 0; i < 120; i++)
        {
            Hero.Step();
            jump.IsJumpingOrJustJumped(0.5f);
            // 0.71 s in the air, then half a second.
            if (i is 50 or 65)
                Assert.True(jump.IsJumpingOrJustJumped(0.5f), $"step {i}");
        }
        Assert.Equal([true, false], changes);
    }

    [Fact]
    public void With_the_perk_a_jump_in_the_air_may_push_down()
    {
        Make(o => o.Add(new CharacterJump { NumberOfJumps = 2, IsDownJump = true, DownJumpStrength = 30f }));
        TestHero.Block(-50f, -1f, 100f, 1f);
        Hero.Step(10);
        Hero.Input.Jump.IsHeld = true;
        Hero.Step(15);
        Hero.Input.Jump.IsHeld = false;
        Hero.Step();
        Hero.Hold(0f, -1f);
        Hero.Input.Jump.IsHeld = true;
        Hero.Step();
        Assert.Equal(-30f, Hero.Controller.Speed.Y, 1f);
    }

    [Theory]
    [InlineData(4f, true)]
    [InlineData(0.02f, false)]      // the plank lies on the floor
    public void The_stick_down_drops_it_through_a_plank(float height, bool expected)
    {
        Make(o => o.Add<CharacterLookDown>());
        TestHero.Block(-50f, -1f, 100f, 1f);
        TestHero.Block(-5f, height - 0.5f, 10f, 0.5f, "OneWayPlatforms");
        Hero.Character.Position = new(0f, height + 0.5f);
        Hero.Step(20);
        Assert.Equal(height, Hero.Y, 0.05f);
        Hero.Hold(0f, -1f);
        Hero.Step(60);
        Assert.Equal(expected, Hero.Y < height - 1f);
    }

    [Theory]
    [InlineData(0.2f, 1, false)]
    [InlineData(0.45f, 1, true)]
    [InlineData(0.45f, 2, false)]       // the second press of the same jump
    public void A_jetpack_starts_when_the_button_is_held_once_a_jump(float held, int presses, bool expected)
    {
        Make(o =>
        {
            o.Add<CharacterJump>();
            o.Add(new CharacterJetpackAfterJump { FuelDuration = 5f });
        });
        Hero.Character.Position = new(0f, 100f);
        Hero.Step(10);
        var flew = false;
        for (var press = 1; press <= presses; press++)
        {
            Hero.Input.Jump.IsHeld = true;
            Hero.Step((int)(held * 60f));
            flew = Hero.Character.Movement.Current == MovementState.Jetpacking;
            Hero.Input.Jump.IsHeld = false;
            Hero.Step(5);
        }
        Assert.Equal(expected, flew);
    }

    [Fact]
    public void A_jetpack_flies_with_a_parasol_too_and_its_flame_goes_out_however_the_flight_ends()
    {
        var flame = new Particles { Auto = false, Loop = true };
        Make(o =>
        {
            new SceneObject("Flame", o).Add(flame);
            o.Add<CharacterJump>();
            o.Add(new CharacterJetpackAfterJump { FuelDuration = 5f, Particles = flame });
            o.Add<DrovaneCharacterGlide>();
        });
        Hero.Character.Position = new(0f, 100f);
        Hero.Step(10);
        Hero.Input.Jump.IsHeld = true;
        Hero.Step(30);
        Assert.Equal((MovementState.Jetpacking, true), (Hero.Character.Movement.Current, flame.IsPlaying));

        // As a slope does.
        Hero.Character.FindAbility<CharacterJump>()!.SetJumpState();
        Hero.Input.Jump.IsHeld = false;
        Hero.Step(120);
        Assert.False(flame.IsPlaying);
    }

    [Fact]
    public void Who_cannot_jump_lifts_off_by_jetpack_again_and_again()
    {
        Make(o =>
        {
            o.Add<CharacterJump>();
            o.Add(new CharacterJetpackAfterJump { FuelDuration = 5f, JetpackAfterJumpTime = 0f });
        });
        TestHero.Block(-5f, -1f, 10f, 1f);
        Hero.Character.Position = new(0f, 0.5f);
        Hero.Step(20);
        Hero.Character.FindAbility<JumpAbility>()!.Enabled = false;
        var height = Hero.Y;
        for (var flight = 0; flight < 2; flight++)
        {
            Hero.Input.Jump.IsHeld = true;
            Hero.Step(30);
            Assert.True(Hero.Y > height + 1f);
            height = Hero.Y;
            Hero.Input.Jump.IsHeld = false;
            Hero.Step(2);
        }
    }

    [Fact]
    public void A_dash_turns_back_at_a_wall_and_no_blow_turns_it_aside()
    {
        Make(o => o.Add(new CharacterDash { BounceOnCollision = true, StopOnCollision = false, ImmuneToKnockbackWhileDash = true,
            DashTime = 0.4f, DashDistance = 8f }));
        TestHero.Block(2f, -50f, 1f, 100f);
        Hero.Step();
        var dash = Hero.Character.FindAbility<CharacterDash>()!;
        dash.StartDash();
        Assert.True(Hero.Character.Health!.ImmuneToKnockback);
        Hero.Step(12);
        Assert.True(dash.Direction.X < 0f && Hero.X < 1.5f);
        Hero.Step(30);
        Assert.False(dash.IsDashing || Hero.Character.Health.ImmuneToKnockback);
        dash.StartDash();       // it rests
        Assert.False(Hero.Character.Health.ImmuneToKnockback);
    }

    private void Make(Action<SceneObject> equip) => _made = new TestHero(o =>
    {
        equip(o);
        // One jump ability is enough.
        if (o.Get<CharacterJump>() is not null)
            o.Remove(o.Get<JumpAbility>()!);
    });
}
