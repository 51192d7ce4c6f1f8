namespace Drovane.EngineTests.Physics;

public sealed class TouchTests : IDisposable
{
    private const int Things = 1;
    private const int Others = 2;
    private const int Apart = 3;

    private readonly Headless _world = new();
    private readonly List<string> _heard = [];

    public TouchTests()
    {
        Layers.SetTouching(Things, Others, true);
        Layers.SetTouching(Things, Things, true);
    }

    public void Dispose()
    {
        Layers.SetTouching(Things, Others, false);
        Layers.SetTouching(Things, Things, false);
        _world.Dispose();
    }

    [Fact]
    public void A_touch_begins_stays_and_ends_once_for_both_sides()
    {
        var a = Make("a", Things);
        var b = Make("b", Others);
        b.Position = new(5f, 0f);
        _world.Step(3);
        Assert.Empty(_heard);

        b.Position = new(0.5f, 0f);
        Physics();
        Assert.Equal(["a+b", "b+a"], Heard());
        Physics(2);
        Assert.Equal(["a=b", "b=a", "a=b", "b=a"], Heard());
        a.Position = new(9f, 0f);
        Physics(2);
        Assert.Equal(["a-b", "b-a"], Heard());
    }

    public static TheoryData<string, Action<SceneObject>> Ends => new()
    {
        { "switched off", o => o.Active = false },
        { "collider disabled", o => o.Require<Collider>().Enabled = false },
        { "destroyed", o => o.Destroy() },
        { "moved to another layer", o => o.Layer = Apart },
        { "removed", o => o.Remove(o.Require<Collider>()) },
    };

    [Theory]
    [MemberData(nameof(Ends))]
    public void The_end_comes_at_once_and_reaches_disabled_hearers(string how, Action<SceneObject> end)
    {
        var a = Make("a", Things);
        var b = Make("b", Others);
        Physics();
        Heard();
        a.Require<Hearer>().Enabled = false;
        Physics();
        Assert.Equal(["b=a"], Heard());
        end(b);
        Assert.Equal(["a-b", "b-a"], Heard());
        Physics(2);
        Assert.True(Heard().Count == 0, how);
    }

    [Fact]
    public void A_change_of_layer_ends_under_the_old_one_and_begins_anew()
    {
        Make("a", Things);
        var b = Make("b", Others);
        Physics();
        Heard();
        b.Layer = Things;
        Assert.Equal(["a-b", "b-a"], Heard());
        Physics();
        Assert.Equal(["a+b", "b+a"], Heard());
    }

    [Fact]
    public void Handlers_may_kill_and_the_dropped_pairs_are_never_heard_of()
    {
        // The first to hear destroys the others, one of which it has not been told of yet.
        var killer = Make("killer", Things);
        var victim = Make("victim", Others);
        var next = Make("next", Others);
        killer.Require<Hearer>().OnBegin = other =>
        {
            victim.Destroy();
            next.Destroy();
        };
        Physics(3);
        Assert.Equal(["killer+victim", "killer-victim"], Heard());
        Assert.Empty(_world.Errors);
    }

    [Fact]
    public void Solids_do_not_touch_solids_and_skipped_layers_stay_silent_but_visible_to_casts()
    {
        var a = Make("a", Things);
        var b = Make("b", Others);
        var (mine, its) = (a.Require<Collider>(), b.Require<Collider>());
        mine.Solid = its.Solid = true;
        Physics(2);
        its.Solid = false;
        its.Skip = LayerMask.OfLayer(Things);
        Physics(2);
        Assert.Empty(_heard);
        Assert.Equal(2, Engine.Physics.Overlap(default, 1f, LayerMask.All, new Collider[4]));
        its.Skip = LayerMask.None;
        Physics();
        Assert.Equal(["a+b", "b+a"], Heard());
    }

    [Fact]
    public void A_wall_without_ears_is_still_heard_by_a_shot()
    {
        var wall = new SceneObject("wall") { Layer = Others };
        wall.Add(new BoxCollider { Solid = true });
        Make("shot", Things);
        Physics();
        Assert.Equal(["shot+wall"], Heard());
    }

    [Fact]
    public void Only_those_who_stay_hear_the_end_when_a_scene_is_left()
    {
        var kept = Make("kept", Things);
        kept.Keep();
        Make("gone", Others);
        Physics();
        Heard();
        _ = Scenes.Unload(Scenes.Active);
        Assert.Equal(["kept-gone"], Heard());
    }

    // Small and wide, upright and turned, on two layers, with some that come and go: compared with a look at every pair.
    [Fact]
    public void Everybody_knows_exactly_whom_he_touches()
    {
        var all = new List<Counter>();
        for (var i = 0; i < 150; i++)
        {
            var o = new SceneObject("c" + i) { Layer = i % 3 == 0 ? Things : Others, Rotation = i % 5 == 0 ? 30f : 0f };
            o.Add<Collider>(i % 2 == 0 ? new CircleCollider { Radius = 0.4f }
                : new BoxCollider { Size = new(i % 25 == 1 ? 12f : 0.7f, 0.5f) });
            all.Add(o.Add<Counter>());
        }
        for (var round = 0; round < 40; round++)
        {
            foreach (var counter in all)
            {
                counter.Position = new(Rng.Range(-10f, 10f), Rng.Range(-5f, 5f));
                counter.Object.Active = Rng.Chance(0.9);
            }
            Physics();
            foreach (var counter in all)
                Assert.Equal($"{round} {counter.Object.Name}: " + Names(Expected(counter)),
                    $"{round} {counter.Object.Name}: " + Names(counter.Touching));
        }

        static string Names(IEnumerable<Collider> colliders) => string.Join(' ', colliders.Select(c => c.Object.Name).Order());

        static IEnumerable<Collider> Expected(Counter counter)
        {
            if (!counter.Object.ActiveInScene)
                return [];

            var found = new Collider[200];
            var count = Engine.Physics.Overlap(counter.Require<Collider>(), found);
            return found.Take(count).Where(c => Layers.Touches(counter.Object.Layer).Has(c.Object.Layer));
        }
    }

    [Fact]
    public void Many_touches_cost_no_memory_once_warm()
    {
        for (var i = 0; i < 200; i++)
            Make("m" + i, Things).Position = new(i % 20 * 0.7f, i / 20 * 0.7f);
        foreach (var hearer in Hearers())
            hearer.IsDeaf = true;
        // Now and then the runtime allocates once by itself, so the best of three stretches counts.
        var stretches = new long[3];
        for (var i = 0; i < 90; i++)
        {
            foreach (var hearer in Hearers())
                hearer.Position += new Vector2(0.01f * (i % 7 - 3), 0f);
            _world.Step();
            if (i >= 30)
                stretches[(i - 30) / 20] += Perf.StepBytes;
        }
        Assert.Equal(0L, stretches.Min());
    }

    private static List<Hearer> Hearers()
    {
        var found = new List<Hearer>();
        Scenes.FindAll(found);
        return found;
    }

    private SceneObject Make(string name, int layer)
    {
        var o = new SceneObject(name) { Layer = layer };
        o.Add<BoxCollider>();
        o.Add(new Hearer { Heard = _heard });
        return o;
    }

    // Physics steps are a little longer than game steps.
    private void Physics(int steps = 1)
    {
        for (var i = 0; i < steps; i++)
        {
            Time.Scale = Time.PhysicsStep / Time.Step * 1.0001f;
            _world.Step();
        }
    }

    private List<string> Heard()
    {
        var heard = _heard.ToList();
        _heard.Clear();
        return heard;
    }

    private sealed class Counter : Component
    {
        public List<Collider> Touching { get; } = [];

        protected override void OnTouchBegin(Collider other) => Touching.Add(other);

        protected override void OnTouchEnd(Collider other) => Assert.True(Touching.Remove(other));
    }

    private sealed class Hearer : Component
    {
        public List<string> Heard { get; init; } = [];

        public bool IsDeaf { get; set; }

        public Action<Collider>? OnBegin { get; set; }

        protected override void OnTouchBegin(Collider other)
        {
            Note('+', other);
            OnBegin?.Invoke(other);
        }

        protected override void OnTouchStay(Collider other) => Note('=', other);

        protected override void OnTouchEnd(Collider other) => Note('-', other);

        private void Note(char step, Collider other)
        {
            if (!IsDeaf)
                Heard.Add(Object.Name + step + other.Object.Name);
        }
    }
}
