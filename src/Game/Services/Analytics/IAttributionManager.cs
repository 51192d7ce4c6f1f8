namespace Drovane.Services;

/// <summary>Tells where players come from what they do later. One event at a time is put together and sent.</summary>
public partial interface IAttributionManager : IService
{
    void InitEvent();

    void AddEventParameter(string id, string value);

    void SendEvent(string eventName);
}
