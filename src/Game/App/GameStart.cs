using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.Persistence;
using Drovane.Run.Flow;
using Drovane.Screens.Effects;
using Drovane.Screens.Run;
using Drovane.Services;

namespace Drovane.App;

/// <summary>Brings up the services in the order in which they need one another, and loads the player.</summary>
public static class GameStart
{
    private const string SaveFileName = "PlayerModel.txt";
    private const string GameDataFolder = "GameData";

    public static async Task RunAsync()
    {
        RegisterStorage();
        var texts = new Localization(new LocalizationProviderResources(), new LocalizationReaderPo());
        ServiceLocator.Register<ILocalization>(() => texts);
        texts.InitializeWithLocalData();

        var data = new GameDataLoader<GameData>(manifestUrl: "", GameDataFolder);
        ServiceLocator.Register<IGameDataLoader<GameData>>(() => data);
        await data.InitializeAsync();
        data.InitializeMain();

        var commands = new ModelCommandManagerOffline();
        ServiceLocator.Register<IModelCommandManager>(() => commands);
        ServiceLocator.Register(() => new PlayerWalletService());
        var player = new PlayerModelManagerOffline(SaveFileName);
        ServiceLocator.Register<IPlayerModelManager>(() => player);
        await player.InitializeAsync();
        await player.InitializeMainAsync();
        // Without a server the device's clock is right.
        player.PlayerModel!.StartSessionLate(clockOffset: 0);
        commands.Execute(new InitLiveOpsCommand());
        PauseService.Create();
        ViewServices.Register();
        FlyToUiManager.Create();
        RunScreens.Use(new RunViews());
    }

    private static void RegisterStorage()
    {
        ServiceLocator.Register<IPlayerPrefs>(() => new ConcurrentPlayerPrefs());
        ServiceLocator.Register(() => new Encryption());
        ServiceLocator.Register(() => new DiskService());
        ServiceLocator.Register(() => new TimeService());
        ServiceLocator.Register(() => new EnvironmentConfigurationManager());
        ServiceLocator.Register(() => new AudioManager()).Init();
        RegisterStates();
    }

    // It needs steps of its own, and outlives every scene.
    private static void RegisterStates()
    {
        var holder = new SceneObject("GameStates");
        holder.Add(new DontDestroyOnLoad()).SetDestroyOnReload();
        ServiceLocator.Register(() => holder.Add(new GameStateManager()));
    }
}
