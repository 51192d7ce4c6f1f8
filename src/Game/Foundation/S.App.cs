using Drovane.Services;

namespace Drovane.Foundation;

public static partial class S
{
    /// <summary>Null where time always runs, as in a room under test.</summary>
    public static PauseService? PauseService => ServiceLocator.Get<PauseService>();

    /// <summary>Null where nothing can be reloaded, as in a test.</summary>
    public static IReloadManager? ReloadManager => ServiceLocator.Get<IReloadManager>();
}
