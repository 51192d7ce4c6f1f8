using Drovane.Run.Combat;

namespace Drovane.GameTests.Run.Combat;

public sealed class HealthTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose()
    {
        _world.Dispose();
        Assert.Empty(_world.Errors);
    }

    [Theory]
    [InlineData(100, 0, 30, 70, 0)]
    [InlineData(100, 30, 50, 80, 0)]
    [InlineData(100, 60, 50, 100, 10)]
    [InlineData(40, 0, 90, 0, 0)]
    [InlineData(100, 30, 0, 100, 30)]
    public void Over_health_goes_first(int health, int overHealth, int damage, int healthAfter, int overHealthAfter)
    {
        var victim = Make(health, overHealth);
        victim.Damage(damage, null);
        Assert.Equal((healthAfter, overHealthAfter), (victim.CurrentHealth, victim.CurrentOverHealth));
    }

    [Theory]
    [InlineData(50, 5000, 30, 80, 0)]
    [InlineData(90, 5000, 30, 100, 10)]
    [InlineData(90, 0, 30, 100, 0)]
    [InlineData(90, 10000, 500, 100, 100)]
    public void Too_much_healing_becomes_over_health(int health, int conversion, int healing, int healthAfter, int overHealthAfter)
    {
        var patient = Make(health);
        patient.OverHealthConversionPercent = conversion;
        patient.GetHealth(healing);
        Assert.Equal((healthAfter, overHealthAfter), (patient.CurrentHealth, patient.CurrentOverHealth));
    }

    [Fact]
    public void Charging_fills_up_to_the_maximum_and_tells_how_much()
    {
        var patient = Make(100, overHealth: 70);
        Assert.Equal(30, patient.GetHealthFromChargingStation(50));
        Assert.Equal(0, patient.GetHealthFromChargingStation(50));
        Assert.Equal((100, 100), (patient.CurrentHealth, patient.CurrentOverHealth));
    }

    [Fact]
    public void A_short_invulnerability_does_not_end_a_long_one()
    {
        var victim = Make(100);
        victim.EnableTemporaryInvulnerability(1f);
        victim.Damage(10, null, invincibilitySeconds: 0.1f);
        victim.EnableTemporaryInvulnerability(0.2f);
        _world.Run(0.5);
        victim.Damage(10, null);
        Assert.Equal(100, victim.CurrentHealth);

        victim.Damage(10, null, ignoreInvulnerability: true);
        _world.Run(0.6);
        victim.Damage(10, null, invincibilitySeconds: 0.5f);
        victim.Damage(10, null);
        Assert.Equal(80, victim.CurrentHealth);
    }

    [Fact]
    public void It_dies_once_and_comes_back_whole()
    {
        var victim = Make(100);
        var deaths = 0;
        victim.OnHit += () => victim.Damage(40, null);
        victim.OnDeath += () =>
        {
            deaths++;
            victim.Kill();
            victim.Damage(10, null);
        };
        victim.Damage(10, null);
        Assert.Equal((1, 0, false), (deaths, victim.CurrentHealth, victim.Object.Active));

        victim.Object.Active = true;
        Assert.Equal(100, victim.CurrentHealth);
        victim.Kill();
        Assert.Equal(2, deaths);
    }

    [Fact]
    public void Who_is_revived_is_not_taken_away_any_more()
    {
        var victim = Make(100, goneAfter: 1f);
        victim.Kill();
        _world.Run(0.5);
        victim.Revive();
        _world.Run(1);
        Assert.True(victim.Object.Active);
        victim.Damage(100, null);
        _world.Run(1.1);
        Assert.False(victim.Object.Active);
    }

    private static Health Make(int health, int overHealth = 0, float goneAfter = 0f) => new SceneObject("Barrel").Add(new Health
    {
        InitialHealth = health,
        InitialOverHealth = overHealth,
        MaximumHealth = 100,
        DelayBeforeDestruction = goneAfter,
    });
}
