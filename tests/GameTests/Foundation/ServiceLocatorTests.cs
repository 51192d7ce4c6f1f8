namespace Drovane.GameTests.Foundation;

public sealed class ServiceLocatorTests : IDisposable
{
    public void Dispose() => ServiceLocator.Remove<Counting>();

    [Theory]
    [InlineData(false, false, 1, 1, 0)]     // a survivor is reloaded, not made again
    [InlineData(true, false, 1, 0, 0)]      // one that a reload will destroy is left alone
    [InlineData(false, true, 2, 0, 0)]      // a replaced one is neither reloaded nor destroyed
    public void Registering_again(bool destroyOnReload, bool replace, int made, int reloads, int destroyed)
    {
        var first = new Counting { DestroyOnReload = destroyOnReload };
        var factoryCalls = 0;
        ServiceLocator.Register(() => Make(first));
        ServiceLocator.Register(() => Make(new Counting()), replace);

        Assert.Equal((made, reloads, destroyed), (factoryCalls, first.Reloads, first.Destroyed));
        Assert.Equal(!replace, ServiceLocator.Get<Counting>() == first);

        Counting Make(Counting service)
        {
            factoryCalls++;
            return service;
        }
    }

    [Fact]
    public void Reset_leaves_the_survivors()
    {
        var survivor = ServiceLocator.Register(() => new Counting());
        var other = ServiceLocator.Register<Other>(() => new Other { DestroyOnReload = true });
        ServiceLocator.Reset();

        Assert.Equal((0, 1), (survivor.Destroyed, other.Destroyed));
        Assert.True(ServiceLocator.HasService<Counting>());
        Assert.Null(ServiceLocator.Get<Other>());
    }

    [Fact]
    public void Service_that_cannot_reload_stays()
    {
        using var world = new QuietWorld();
        var service = new Counting { CanReload = false };
        ServiceLocator.Register(() => service);

        Assert.Same(service, ServiceLocator.Register(() => new Counting()));
        Assert.Equal(["Service Counting was reloaded even though it does not support it."], world.Errors);
    }

    private class Counting : IService
    {
        public bool CanReload { get; init; } = true;

        public int Reloads { get; private set; }

        public int Destroyed { get; private set; }

        public bool ServiceReady => true;

        public bool DestroyOnReload { get; init; }

        public void Reload() => Reloads += CanReload ? 1 : throw new NotSupportedException();

        public void Destroy() => Destroyed++;
    }

    private sealed class Other : Counting;
}
