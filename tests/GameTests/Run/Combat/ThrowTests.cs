using Drovane.GameTests.Kit;
using Drovane.Run.Combat;

namespace Drovane.GameTests.Run.Combat;

public sealed class ThrowTests
{
    private const float Edge = 3f;

    // He keeps on running towards it all the while.
    [Theory]
    [InlineData(0f, false)]
    [InlineData(0.2f, true)]
    public void Who_runs_into_a_large_body_is_thrown_clear_of_it_unless_he_may_steer(float secondsUnsteered, bool isThrownClear)
    {
        using var hero = new TestHero();
        TestHero.Block(-50f, -1f, 100f, 1f);
        var body = new SceneObject("Body") { Position = new(Edge + 2f, 1f) };
        body.Add(new BoxCollider { Size = new(4f, 2f) });
        body.Add(new DrovaneDamageOnTouch
        {
            TargetLayerMask = LayerMask.Of("Player"),
            DamageCaused = 1,
            DamageCausedKnockbackForce = new(9f, 8f),
            DamageCausedKnockbackSeconds = secondsUnsteered,
        });
        hero.Hold(1f);
        var (furthest, wayBack) = (0f, 0f);
        for (var i = 0; i < 60; i++)
        {
            hero.Step();
            furthest = MathF.Max(furthest, hero.X);
            wayBack = MathF.Max(wayBack, furthest - hero.X);
        }
        Assert.InRange(furthest, Edge - TestHero.Width, float.PositiveInfinity);
        Assert.Equal(isThrownClear, wayBack > 1.5f);
    }
}
