namespace Drovane.Foundation;

/// <summary>A long-lived part of the game, held once in the <see cref="ServiceLocator"/>.</summary>
public interface IService
{
    bool ServiceReady { get; }

    /// <summary>A game reload destroys the service; otherwise it lives on and is told to <see cref="Reload"/>.</summary>
    bool DestroyOnReload { get; }

    /// <summary>Refreshes the service after a game reload. Throws <see cref="NotSupportedException"/> when it can't.</summary>
    void Reload() { }

    void Destroy() { }
}
