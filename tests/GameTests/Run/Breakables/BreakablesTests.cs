using Drovane.GameTests.Run.Ai;
using Drovane.Run.Breakables;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;

namespace Drovane.GameTests.Run.Breakables;

public sealed class BreakablesTests : IDisposable
{
    private static readonly LayerMask Shots = LayerMask.Of("Projectiles");

    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(true, 3, new[] { 50, 1, 999 }, 3)]      // three hits of any strength
    [InlineData(false, 100, new[] { 40, 50 }, 3)]       // crumbles as health goes
    [InlineData(false, 100, new[] { 20 }, 0)]
    public void A_crate_shows_how_broken_it_is(bool countsHits, int health, int[] hits, int stage)
    {
        var o = new SceneObject("Crate", active: false);
        var stages = Enumerable.Range(0, 4).Select(i => new SceneObject($"Stage{i}", o)).ToList();
        var crate = o.Add(new LevelObjectHealth
        {
            InitialHealth = health, MaximumHealth = health, IsObjectHitDamageOverride = countsHits, Visualizations = stages,
            DamageInvincibilityOverride = InvincibilityOverride.Frames, DestroyOnDeath = false,
        });
        o.Active = true;
        foreach (var hit in hits)
        {
            crate.Damage(hit, null);
            // The second one of a frame is lost.
            crate.Damage(hit, null);
            _room.World.Step();
        }
        Assert.Equal(stage, stages.FindIndex(s => s.Active));
        Assert.Equal(countsHits, crate.CurrentHealth == 0);
    }

    [Fact]
    public void A_broken_block_comes_back_when_its_place_is_free()
    {
        var o = new SceneObject("Corner") { Position = new(5f, 5f) };
        // It stands on its place, and the hero's feet reach into its top.
        var block = new SceneObject("Block", o) { Layer = Layers.Index("Platforms") };
        block.Add(new BoxCollider { Solid = true, Size = new(1.4f), Offset = new(0f, 0.7f) });
        var health = block.Add(new LevelObjectHealth { InitialHealth = 1, MaximumHealth = 1 });
        o.Add(new RespawnableLevelObject { TargetObject = block, ContactMask = LayerMask.Of("Player") });
        var hero = AiRoom.Dummy(5f, 6.8f);
        _room.Run(0.1f);
        health.Damage(1, null);
        _room.Run(2f);
        Assert.False(block.Active);

        hero.Position = new(10f, 5f);
        _room.Run(0.3f);
        Assert.True(block.Active);
        Assert.Equal(1, health.CurrentHealth);
    }

    [Fact]
    public void A_platform_bears_three_hits_but_counts_one_a_frame()
    {
        var o = new SceneObject("Ledge", active: false);
        o.Add(new BoxCollider());
        var health = o.Add(new Health { InitialHealth = 10, MaximumHealth = 10 });
        o.Add(new BreakablePlatform { DamagingLayerMask = Shots });
        o.Active = true;
        var shot = new SceneObject("Shot") { Layer = Layers.Index("Projectiles") };
        var stranger = new SceneObject("Beetle") { Layer = Layers.Index("Enemies") };
        for (var i = 0; i < 3; i++)
        {
            Assert.True(o.Active);
            health.Damage(5, shot);
            health.Damage(5, shot);
            health.Damage(5, stranger);
            _room.World.Step();
        }
        Assert.False(o.Active);
    }

    [Theory]
    [InlineData(6f, 0)]     // falls on it
    [InlineData(0.5f, 10)]  // lies beside it on the ground
    public void A_falling_thing_kills_whom_it_hits(float height, int healthLeft)
    {
        var victim = AiRoom.Dummy(0f, 0.5f);
        var health = victim.Add(new Health());
        var o = new SceneObject("Weight") { Position = new(0f, height) };
        o.Add(new BoxCollider { Size = new(0.9f) });
        o.Add(new LevelObjectCustomGravity { GroundedLayerMask = LayerMask.Of("Platforms"), GroundedRaycastLength = 0.1f });
        var edge = new SceneObject("Edge", o) { Layer = Layers.Index("MovingObjects"), LocalPosition = new(0f, -0.3f) };
        edge.Add(new BoxCollider { Size = new(0.8f, 0.4f) });
        edge.Add(new LethalWhenFalling { KillMask = LayerMask.Of("Player") });
        _room.Run(2f);
        Assert.Equal(healthLeft, health.CurrentHealth);
    }
}
