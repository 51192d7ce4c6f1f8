namespace Drovane.Foundation;

/// <summary>Starts the whole game anew without ending the program.</summary>
public interface IReloadManager : IService
{
    bool IsReloading { get; }

    /// <param name="whileClosed">Runs once everything is taken down, and before the start-up.</param>
    void ReloadGame(Action? whileClosed = null);
}
