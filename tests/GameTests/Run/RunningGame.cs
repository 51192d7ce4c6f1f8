using Drovane.App;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Combat;

namespace Drovane.GameTests.Run;

/// <summary>The whole game without a window, in the first room of a run.</summary>
internal sealed class RunningGame : IDisposable
{
    private readonly string _folderBefore = Machine.DataFolder;
    private readonly string _folder = Directory.CreateTempSubdirectory("drovane-run").FullName;

    public RunningGame(int seed = 1)
    {
        World = new Headless(seed);
        Machine.DataFolder = _folder;
        Await(GameStart.RunAsync());
        Await(GameEntry.OpenAsync("1"));
        World.Until(() => DrovaneLevelManager.Player is not null && !S.GameStateManager.IsTransitioning, seconds: 20d);
        World.Run(1d);
    }

    public Headless World { get; }

    public static DrovaneCharacter Hero => DrovaneLevelManager.Player!;

    public static CoreGameModel Model => S.PlayerModel.CoreGameModel!;

    public void Dispose()
    {
        ServiceLocator.Reset();
        World.Dispose();
        DontDestroyOnLoad.DestroyMarkedObjects();
        Machine.DataFolder = _folderBefore;
        Directory.Delete(_folder, recursive: true);
        Assert.Empty(World.Errors);
    }

    private void Await(Task task)
    {
        World.Until(() => task.IsCompleted, seconds: 20d);
        task.GetAwaiter().GetResult();
    }
}
