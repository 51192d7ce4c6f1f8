namespace Drovane.Model.LiveOps;

/// <summary>Stands for live events among the services. All they know is in the player model.</summary>
public sealed class LiveEventsService : IService
{
    public const int ShowEventsWithinDays = LiveEventsModel.ShowEventsWithinDays;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;
}
