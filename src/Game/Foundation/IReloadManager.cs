namespace Drovane.Foundation;

/// <summary>Starts the whole game anew without ending the program.</summary>
public interface IReloadManager : IService
{
    bool IsReloading { get; }

    void ReloadGame();
}
