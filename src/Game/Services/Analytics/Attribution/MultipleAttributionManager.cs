namespace Drovane.Services;

/// <summary>Tells several managers the same.</summary>
public sealed class MultipleAttributionManager(IEnumerable<IAttributionManager> attributionManagers) : IAttributionManager
{
    private readonly List<IAttributionManager> _managers = [.. attributionManagers];

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public void Init() => Tell(manager => manager.Init());

    public IAttributionManager InitEvent() => Tell(manager => manager.InitEvent());

    public IAttributionManager AddEventParameter(string id, string value) => Tell(manager => manager.AddEventParameter(id, value));

    public void SendEvent(string id) => Tell(manager => manager.SendEvent(id));

    public void SendAdRevenueEvent(string adPlatform, string currency, double revenue) =>
        Tell(manager => manager.SendAdRevenueEvent(adPlatform, currency, revenue));

    public void SetUserId(string id) => Tell(manager => manager.SetUserId(id));

    private MultipleAttributionManager Tell(Action<IAttributionManager> what)
    {
        _managers.ForEach(what);
        return this;
    }
}
