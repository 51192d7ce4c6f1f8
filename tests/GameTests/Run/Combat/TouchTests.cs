using Drovane.Run.Combat;

namespace Drovane.GameTests.Run.Combat;

public sealed class TouchTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose()
    {
        _world.Dispose();
        Assert.Empty(_world.Errors);
    }

    // Two seconds in a hazard of 10, and soon in again.
    [Theory]
    [InlineData(true, 0f, 0f, 10, 20)]
    [InlineData(false, 0f, 0.5f, 40, 50)]
    [InlineData(true, 0.9f, 0f, 30, 30)]
    public void Hazards_hurt_on_entering_or_again_and_again(bool onlyOnEnter, float interval, float invincibility, int lost,
        int lostAfterReturn)
    {
        var victim = MakeVictim();
        var hazard = new SceneObject("Spikes");
        hazard.Add(new BoxCollider { Size = new(2f) });
        hazard.Add(new DrovaneDamageOnTouch
        {
            TargetLayerMask = LayerMask.Of("Player"),
            IsDamageOnlyOnEnter = onlyOnEnter,
            DamageCausedTickInterval = interval,
            InvincibilityDuration = invincibility,
        });
        _world.Run(1.95);
        Assert.Equal(100 - lost, victim.CurrentHealth);

        victim.Position = new(10f, 0f);
        _world.Run(0.2);
        victim.Position = default;
        _world.Run(0.1);
        Assert.Equal(100 - lostAfterReturn, victim.CurrentHealth);
    }

    [Fact]
    public void The_sore_spot_belongs_to_its_fighter()
    {
        var (victim, other) = (MakeVictim(), MakeVictim(5f));
        var spot = new SceneObject("Eye", victim.Object) { Layer = Layers.Index("CriticalHitbox"), Position = new(0f, 0.5f) };
        spot.Add(new BoxCollider { Size = new(0.4f) });
        var shot = new SceneObject("Shot") { Position = new(0f, 0.5f) };
        shot.Add(new BoxCollider { Size = new(0.2f) });
        var touch = shot.Add<DrovaneDamageOnTouch>();
        _world.Step();
        Assert.Equal((true, false), (touch.IsTouchingCriticalHitbox(victim.Object), touch.IsTouchingCriticalHitbox(other.Object)));
        shot.Position = new(0f, -0.5f);
        Assert.False(touch.IsTouchingCriticalHitbox(victim.Object));
    }

    private static Health MakeVictim(float x = 0f)
    {
        var o = new SceneObject("Victim") { Layer = Layers.Index("Player"), Position = new(x, 0f) };
        o.Add(new BoxCollider { Size = new(1f) });
        return o.Add(new Health { InitialHealth = 100, MaximumHealth = 100 });
    }
}
