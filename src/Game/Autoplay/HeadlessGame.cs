using Drovane.App;
using Drovane.DebugTools;

namespace Drovane.Autoplay;

/// <summary>The whole game without a window, in a data folder of its own, which goes with it.</summary>
public sealed class HeadlessGame : IDisposable
{
    private readonly ScratchFolder _folder = new();

    public HeadlessGame(int seed, DateTime today)
    {
        ServiceLocator.Clear();
        GameLaunch.Close();
        Machine.IsUnattended = true;
        Machine.TakeWishToQuit();
        World = new Headless(seed);
        World.Clock.UtcNow = today;
    }

    public Headless World { get; }

    /// <summary>Closes the game as its window would. What was saved stays for the next launch.</summary>
    public static void Quit()
    {
        Loop.TellQuit();
        Loop.Clear();
        GameLaunch.Close();
        MainThread.DropPosted();
    }

    public void Dispose()
    {
        try
        {
            Quit();
        }
        finally
        {
            World.Dispose();
            Machine.IsUnattended = false;
            _folder.Dispose();
        }
    }
}
