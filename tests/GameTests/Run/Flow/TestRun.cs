using Drovane.App;
using Drovane.Autoplay;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Flow;
using Drovane.Screens.MainMenu;

namespace Drovane.GameTests.Run.Flow;

/// <summary>The whole game without a window, from an empty data folder, played by the bot.</summary>
/// <remarks>
/// Make it in the test itself. Made by a constructor, the test runner would wait for ever for what the game has left waiting.
/// </remarks>
internal sealed class TestRun : IDisposable
{
    private readonly string _folderBefore = Machine.DataFolder;
    private readonly string _folder = Directory.CreateTempSubdirectory("drovane-run").FullName;
    private readonly int _seed;
    private readonly bool _standsStill;

    public TestRun(int seed = 1, bool standsStill = false)
    {
        (_seed, _standsStill) = (seed, standsStill);
        Machine.DataFolder = _folder;
        World = Open();
    }

    public Headless World { get; private set; }

    public static CoreGameModel? Run => S.PlayerModel.CoreGameModel;

    public static DrovaneLevelManager? Room => DrovaneLevelManager.Instance;

    /// <summary>Back in the lobby, with the run paid out.</summary>
    public static bool IsInMenu => S.ViewManager.IsOpen<MainMenuView>() && Run is null;

    /// <summary>The hero has just come into that room, and the bot lets go of the keys.</summary>
    public static TestRun ByHand(string level)
    {
        var game = new TestRun();
        game.Start(1);
        game.Enter(level);
        Input.Source = game.World.Input;
        return game;
    }

    /// <summary>Begins a run in that world; without one, what the player sees at the start of the program.</summary>
    public void Start(int? world = null) => World.Await(GameEntry.OpenAsync(world?.ToString()));

    /// <summary>Goes to that room, left to itself as the second of the run, so that there is always a next one.</summary>
    public DrovaneLevelManager Enter(string level, int number = 1)
    {
        World.Until(() => DrovaneLevelManager.Player is { Running: true } && Time.Scale > 0f && !S.GameStateManager.IsTransitioning);
        Run!.CurrentRoomNumber = number;
        World.Await(ServiceLocator.Get<ILevelLoader>()!.ForceLoadLevel(level));
        return Room!;
    }

    /// <summary>Plays until so many rooms are done.</summary>
    public void ClearRooms(int count) => World.Until(() => Run!.CurrentRoomNumber >= count, seconds: 60 * count);

    /// <summary>The process dies, and the player starts it again.</summary>
    public void KillAndRestart()
    {
        Close();
        World = Open();
        Start();
    }

    public void Dispose()
    {
        Close();
        Machine.DataFolder = _folderBefore;
        Directory.Delete(_folder, recursive: true);
    }

    private Headless Open()
    {
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        var world = new Headless(_seed);
        Input.Source = new Bot { StandsStill = _standsStill };
        world.Await(GameStart.RunAsync());
        return world;
    }

    private void Close()
    {
        // What was handed to the disk arrives there.
        S.PlayerModelManager.Flush();
        ServiceLocator.Get<DataFolderLock>()!.Destroy();
        World.Dispose();
        GameLaunch.Close();
    }
}
