namespace Drovane.EngineTests;

public sealed class LifeTests : IDisposable
{
    private static readonly List<string> Steps = [];
    private readonly Headless _world = new();

    public LifeTests() => Steps.Clear();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_tree_is_created_enabled_and_started_by_order_then_as_written()
    {
        var room = new SceneObject("Room", active: false);
        room.Add(new Late { Name = "late" });
        var child = new SceneObject("Child", room);
        child.Add(new Early { Name = "early" });
        child.Add(new Plain { Name = "child" });
        room.Add(new Plain { Name = "room" });
        room.Active = true;

        Assert.Equal("early+ child+ room+ late+ early< child< room< late<", string.Join(' ', Steps));
        Steps.Clear();
        _world.Step();
        Assert.Equal("early! child! room! late! early. child. room. late.", string.Join(' ', Steps));
        Steps.Clear();
        room.Active = false;
        Assert.Equal(4, Steps.Count(s => s.EndsWith('>')));
        Assert.Equal("early>", Steps.First(s => s is "early>" or "late>"));
        Steps.Clear();
        room.Active = true;
        _world.Step();
        Assert.Equal("early< child< room< late< early. child. room. late.", string.Join(' ', Steps));
    }

    [Fact]
    public void An_inactive_copy_knows_its_neighbours_before_it_wakes()
    {
        var original = new SceneObject("Shot", active: false);
        original.Add(new Plain { Name = "shot" });
        var copy = original.CopyInactive();
        Assert.Equal(["shot+"], Steps);
        Assert.False(copy.ActiveInScene);
        copy.Active = true;
        Assert.Equal(["shot+", "shot<"], Steps);
    }

    [Fact]
    public void References_into_a_copied_tree_point_into_the_copy()
    {
        var outside = new SceneObject("Outside");
        var gun = new SceneObject("Gun");
        var mouth = new SceneObject("Mouth", gun);
        gun.Add(new Linked { Mouth = mouth, Outside = outside, All = [mouth, outside] });

        var copy = gun.Copy().Require<Linked>();

        Assert.NotSame(mouth, copy.Mouth);
        Assert.Same(copy.Object.Child("Mouth"), copy.Mouth);
        Assert.Same(outside, copy.Outside);
        Assert.Equal([copy.Mouth!, outside], copy.All);
    }

    [Fact]
    public void What_is_destroyed_tests_as_missing_at_once_and_ends_with_the_frame()
    {
        var room = new SceneObject("Room");
        var doomed = new SceneObject("Doomed", room);
        doomed.Add(new Plain { Name = "it" });
        doomed.Destroy();

        Assert.False(doomed.Exists());
        Assert.Null(room.GetBelow<Plain>());
        Assert.Single(room.Children);
        _world.Step();
        Assert.Empty(room.Children);
        Assert.Equal(["it+", "it<", "it>", "it-"], Steps);
    }

    [Fact]
    public void A_place_in_the_world_survives_a_new_mirrored_parent()
    {
        var parent = new SceneObject("Parent") { Position = new(3, 1), Rotation = 90f, LocalScale = new(-2f, 2f) };
        var child = new SceneObject("Child") { Position = new(5, 4), Rotation = 30f };
        child.SetParent(parent);
        Assert.Equal(5f, child.Position.X, 4);
        Assert.Equal(4f, child.Position.Y, 4);
        Assert.Equal(30f, child.Rotation, 3);
        var there = child.ToWorld(new(1, 2));
        Assert.Equal(2f, child.ToLocal(there).Y, 4);
    }

    [Fact]
    public void Routines_wait_end_with_their_object_and_calls_outlive_switching_off()
    {
        var room = new SceneObject("Room");
        var owner = room.Add(new Plain { Name = "x" });
        var done = new List<string>();
        owner.Run(Count());
        owner.After(0.5f, () => done.Add("call"));
        _world.Run(0.11);
        Assert.Equal(["begin", "0.1"], done);
        room.Active = false;
        _world.Run(1);
        Assert.Equal(["begin", "0.1", "call"], done);

        IEnumerator<Wait> Count()
        {
            done.Add("begin");
            yield return Wait.Seconds(0.1f);
            done.Add("0.1");
            yield return Wait.Seconds(0.1f);
            done.Add("never");
        }
    }

    [Fact]
    public void Awaits_stand_still_at_time_scale_0_unless_they_count_real_time()
    {
        var done = new List<string>();
        Time.Scale = 0f;
        Wait(Engine.Wait.Seconds(0.1f), "game").WrapErrors();
        Wait(Engine.Wait.Real(0.1f), "real").WrapErrors();
        _world.Run(0.5);
        Assert.Equal(["real"], done);
        Time.Scale = 1f;
        _world.Run(0.5);
        Assert.Equal(["real", "game"], done);

        async Task Wait(Wait wait, string name)
        {
            await wait;
            done.Add(name);
        }
    }

    private class Plain : Component
    {
        [Authored] public string Name { get; init; } = "";

        protected override void OnCreated() => Steps.Add(Name + "+");

        protected override void OnEnabled() => Steps.Add(Name + "<");

        protected override void OnStart() => Steps.Add(Name + "!");

        protected override void OnUpdate(float seconds) => Steps.Add(Name + ".");

        protected override void OnDisabled() => Steps.Add(Name + ">");

        protected override void OnDestroyed() => Steps.Add(Name + "-");
    }

    [Order(-5)]
    private sealed class Early : Plain;

    [Order(5)]
    private sealed class Late : Plain;

    private sealed class Linked : Component
    {
        [Authored] public SceneObject? Mouth { get; init; }
        [Authored] public SceneObject? Outside { get; init; }
        [Authored] public List<SceneObject> All { get; init; } = [];
    }
}
