using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Persistence;

namespace Drovane.GameTests.Model;

/// <summary>A player model among the services it needs, on a clock that stands still. Game data is empty unless a test fills it.</summary>
internal sealed class TestPlayer : IPlayerModelManager, IGameDataLoader<GameData>, IDisposable
{
    public TestPlayer(GameData? gameData = null)
    {
        GameData = gameData ?? new GameData();
        Time.Clock = Clock;
        Add<IPlayerModelManager>(this);
        Add<IGameDataLoader<GameData>>(this);
    }

    public ManualClock Clock { get; } = new();

    public PlayerModel Model { get; set; } = new();

    public GameData GameData { get; }

    public int Saves { get; private set; }

    public bool IsLatestGd => true;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    PlayerModel? IPlayerModelManager.PlayerModel => Model;

    private readonly List<Type> _added = [];
    private readonly string _folderBefore = Machine.DataFolder;
    private string? _folder;

    public void Add<T>(T service) where T : class, IService
    {
        ServiceLocator.Register(() => service, replace: true);
        _added.Add(typeof(T));
    }

    public void Config(string id, object value) => GameData.ConfigItems.Add(new ConfigItem { Id = id, Value = $"{value}" });

    /// <summary>Lets the game speak English, and keeps its settings in a folder of this test's own.</summary>
    public void AddTexts()
    {
        _folder = Machine.DataFolder = Directory.CreateTempSubdirectory("drovane").FullName;
        Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        var texts = new Localization(new LocalizationProviderResources(), new LocalizationReaderPo());
        Add<ILocalization>(texts);
        texts.InitializeWithLocalData();
    }

    /// <summary>A box that always holds this.</summary>
    public void Box(string id, string item, int amount) =>
        GameData.GachaBoxes.Add(new GachaBoxData { Id = id, Item = item, MinAmount = amount, MaxAmount = amount });

    public bool IsValidGameDataId(string id) => true;

    public void Save(bool isCritical = false) => Saves++;

    public void Flush() { }

    public void Reset() => Model = new PlayerModel();

    public void Dispose()
    {
        _added.ForEach(ServiceLocator.Remove);
        Time.Clock = new SystemClock();
        if (_folder is null)
            return;

        Directory.Delete(_folder, recursive: true);
        Machine.DataFolder = _folderBefore;
    }
}
