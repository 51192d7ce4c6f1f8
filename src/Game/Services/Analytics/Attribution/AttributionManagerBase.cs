namespace Drovane.Services;

/// <summary>Collects the parameters of an event. By itself it tells nobody: attribution is off.</summary>
public class AttributionManagerBase : IAttributionManager
{
    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    protected Dictionary<string, string> EventParameters { get; } = [];

    public IAttributionManager InitEvent()
    {
        EventParameters.Clear();
        return this;
    }

    public IAttributionManager AddEventParameter(string id, string value)
    {
        if (!EventParameters.TryAdd(id, value))
            S.Log.Error($"Attribution: parameter with id {id} already added with value {EventParameters[id]}");
        return this;
    }

    public virtual void Init() { }

    public virtual void SendEvent(string id) { }

    public virtual void SendAdRevenueEvent(string adPlatform, string currency, double revenue) { }

    public virtual void SetUserId(string id) { }
}
