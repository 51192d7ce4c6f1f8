using Drovane.App;

namespace Drovane.Autoplay;

/// <summary>The whole game without a window, in a data folder of its own, which goes with it.</summary>
public sealed class HeadlessGame : IDisposable
{
    /// <summary>A Wednesday noon, for those who don't care.</summary>
    public static readonly DateTime UsualDay = new(2027, 1, 6, 12, 0, 0, DateTimeKind.Utc);

    private readonly string _folderBefore = Machine.DataFolder;
    private readonly string _folder = Directory.CreateTempSubdirectory("drovane-").FullName;

    public HeadlessGame(int seed, DateTime today)
    {
        ServiceLocator.Clear();
        GameLaunch.Close();
        Machine.DataFolder = _folder;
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
            Machine.DataFolder = _folderBefore;
            Directory.Delete(_folder, recursive: true);
        }
    }
}
