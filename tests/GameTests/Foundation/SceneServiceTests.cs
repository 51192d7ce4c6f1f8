namespace Drovane.GameTests.Foundation;

public sealed class SceneServiceTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Leaving_scene_takes_only_its_own_service_along()
    {
        var old = AddService("Old");
        var fresh = AddService("Fresh");
        Assert.Same(fresh, ServiceLocator.Get<Lamp>());

        old.Object.Destroy();
        _world.Step();
        Assert.Same(fresh, ServiceLocator.Get<Lamp>());

        fresh.Object.Active = false;
        Assert.Null(ServiceLocator.Get<Lamp>());
    }

    [Fact]
    public void Second_service_can_give_way_to_the_first()
    {
        var first = AddService("First");
        var second = AddService("Second", deleteIfExists: true);

        Assert.False(second.Object.IsAlive);
        Assert.Same(first, ServiceLocator.Get<Lamp>());
        first.Object.Destroy();
    }

    [Fact]
    public void Nobody_updates_before_all_have_loaded()
    {
        var slow = new SceneObject("Slow").Add(new Loading { Seconds = 1f });
        var failing = new SceneObject("Failing").Add(new Loading { Seconds = 0.5f, Fails = true });
        _world.Run(0.9);
        Assert.Equal((0, 0), (slow.Updates, failing.Updates));

        _world.Run(0.2);
        Assert.True(slow.Updates > 0 && failing.Updates > 0);
        Assert.Single(_world.Errors);
    }

    [Fact]
    public void Marked_objects_survive_scenes_but_not_a_reload()
    {
        var marked = new SceneObject("Marked");
        marked.Add(new DontDestroyOnLoad { DestroyOnReload = true });
        var lasting = new SceneObject("Lasting");
        lasting.Add(new DontDestroyOnLoad());
        _world.Await(Scenes.Unload(Scenes.Active));
        Assert.True(marked.IsAlive && lasting.IsAlive);

        DontDestroyOnLoad.DestroyMarkedObjects();
        Assert.Equal((false, true), (marked.IsAlive, lasting.IsAlive));
    }

    private static Lamp AddService(string name, bool deleteIfExists = false)
    {
        var o = new SceneObject(name, active: false);
        var service = o.Add(new Lamp());
        o.Add(new ServiceAutoRegister { DeleteObjectIfExists = deleteIfExists });
        o.Active = true;
        return service;
    }

    private sealed class Lamp : SceneService;

    private sealed class Loading : AsyncSceneBehaviour
    {
        public float Seconds { get; init; }

        public bool Fails { get; init; }

        public int Updates { get; private set; }

        protected override async Task StartAsync()
        {
            await Wait.Seconds(Seconds);
            if (Fails)
                throw new InvalidOperationException("broken");
        }

        protected override void UpdateWhenReady() => Updates++;
    }
}
