namespace Drovane.Services;

/// <summary>Tells which installations turn into players. One event at a time is put together and sent.</summary>
public interface IAttributionManager : IService
{
    void Init();

    IAttributionManager InitEvent();

    IAttributionManager AddEventParameter(string id, string value);

    void SendEvent(string id);

    void SendAdRevenueEvent(string adPlatform, string currency, double revenue);

    void SetUserId(string id);
}
