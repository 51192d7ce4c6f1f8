using Drovane.Model.Features;

namespace Drovane.App;

/// <summary>The load steps that need nothing but this machine.</summary>
internal static class DeviceSteps
{
    private const string DetectedGraphicsPreference = "autoDetectedGfx";

    // Below 1280 × 720. On a desktop the common 1920 × 1080 says nothing of a weak machine.
    private const int MostPixelsOfWeakMachines = 921_600;

    public static void RegisterStorage()
    {
        ServiceLocator.Register<IReloadManager>(static () => new ReloadManager());
        MakeDataFolder();
        ServiceLocator.Register(static () => new DiskService());
        var isSecondCopy = ServiceLocator.Register(static () => new DataFolderLock()).IsHeldByAnother;
        ServiceLocator.Register<IPlayerPrefs>(() => new ConcurrentPlayerPrefs { IsReadOnly = isSecondCopy });
        ServiceLocator.Register(static () => new TimeService());
        if (isSecondCopy)
            throw new DataFolderInUseException();

        // The start-up may ask something long before the manager of sounds is there.
        Audio.SoundOn = S.PlayerPrefs.GetBool(AudioManager.SfxPreference, true);
    }

    private static void MakeDataFolder()
    {
        try
        {
            Directory.CreateDirectory(Machine.DataFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            throw new NoDataFolderException(error);
        }
    }

    public static void RegisterEnvironment()
    {
        ServiceLocator.Register(static () => new EnvironmentConfigurationManager());
        ServiceLocator.Register(static () => new Encryption());
    }

    // It needs steps of its own, and outlives every scene.
    public static void RegisterStates()
    {
        var holder = new SceneObject("GameStates");
        holder.Add(new DontDestroyOnLoad()).SetDestroyOnReload();
        ServiceLocator.Register(() => holder.Add(new GameStateManager()));
    }

    public static void RegisterLogger()
    {
        var environments = S.EnvironmentConfigurationManager;
        var level = environments.ActiveConfiguration.DebugMenu ? Foundation.LogLevel.All : Foundation.LogLevel.Error;
        ServiceLocator.Register<ILoggerManager>(() => new LoggerManagerManager([new EngineConsoleLoggerProvider()], level));
        S.Log.Info($"Build {environments.ActiveConfiguration.Name}-{Machine.Version} build code {environments.Configurations.BuildCode}");
    }

    /// <summary>Support can have a player's game tell everything.</summary>
    public static void LogAllIfAsked()
    {
        ErrorFile.KeepsAll = FeatureSwitch.IsEnabled("DebugLog");
        if (ErrorFile.KeepsAll)
            S.Log.LogLevel = Foundation.LogLevel.All;
    }

    public static void RegisterAudio() => ServiceLocator.Register(static () => new AudioManager()).Init();

    /// <summary>Once for each installation, and only ever downwards.</summary>
    public static void AutoDetectGraphicsSetting()
    {
        var prefs = S.PlayerPrefs;
        S.Log.Info($"Resolution {Screen.Size.X}x{Screen.Size.Y}");
        if (prefs.GetBool(DetectedGraphicsPreference))
            return;

        if (Screen.Size.X * Screen.Size.Y < MostPixelsOfWeakMachines)
        {
            S.Log.Info("Detected low quality");
            prefs.SetBool("SettingsLowGraphicsQuality", true);
        }
        prefs.SetBool(DetectedGraphicsPreference, true);
        prefs.Save();
    }
}
