using Drovane.Data;
using Drovane.Model.Persistence;

namespace Drovane.GameTests.Model;

/// <summary>A game on a folder and perhaps a server of its own, that can be started again and again.</summary>
internal sealed class SavedGame : IDisposable
{
    private readonly string _folderBefore = Machine.DataFolder;
    private readonly TestPlayer _services;

    /// <param name="gameData">Without it there is one hero and nothing else.</param>
    public SavedGame(GameData? gameData = null)
    {
        _services = new TestPlayer(gameData);
        World = new Headless();
        Machine.DataFolder = Folder;
        _services.Add(new Encryption(new byte[32], new byte[16]));
        _services.Add(new DiskService());
        if (gameData is null)
            GameData.Characters.Add(new CharacterData { Id = "Player" });
    }

    public Headless World { get; }

    public string Folder { get; } = Directory.CreateTempSubdirectory("drovane").FullName;

    public GameData GameData => _services.GameData;

    public string PathOf(string file) => Path.Combine(Folder, file);

    public void Add<T>(T service) where T : class, IService => _services.Add(service);

    public PlayerModelManagerOffline Start() => Start(new PlayerModelManagerOffline("PlayerModel.txt"));

    public T Start<T>(T manager) where T : PlayerModelManagerOffline
    {
        _services.Add<IPlayerModelManager>(manager);
        Await(manager.InitializeAsync());
        Await(manager.InitializeMainAsync());
        return manager;
    }

    public void Await(Task task)
    {
        Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Steps the world while other threads do their part.</summary>
    public void Until(Func<bool> test)
    {
        for (var left = 5000; !test(); left--)
        {
            Assert.True(left > 0, "it never happened");
            World.Step();
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        S.PlayerModelManager.Destroy();
        World.Dispose();
        _services.Dispose();
        Machine.DataFolder = _folderBefore;
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }
}
