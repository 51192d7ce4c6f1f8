namespace Drovane.Foundation;

public static partial class S
{
    private static readonly ILoggerManager EarlyLog = new LoggerManagerManager([new EngineConsoleLoggerProvider()], LogLevel.All);

    private static readonly AudioManager Silence = new();

    /// <summary>Never null: until the start-up registers the logger, everything goes to the engine's log.</summary>
    public static ILoggerManager Log => ServiceLocator.Get<ILoggerManager>() ?? EarlyLog;

    /// <summary>Never null: silent until the start-up has registered it.</summary>
    public static IAudioManager AudioManager => ServiceLocator.Get<AudioManager>() ?? Silence;

    public static IPlayerPrefs PlayerPrefs => Get<IPlayerPrefs>();

    public static Encryption Encryption => Get<Encryption>();

    public static DiskService DiskService => Get<DiskService>();

    public static TimeService TimeService => Get<TimeService>();

    public static ILocalization Localization => Get<ILocalization>();

    /// <summary>Made at its first use, since few screens need it.</summary>
    public static ICountriesService CountriesService =>
        ServiceLocator.Get<ICountriesService>() ?? ServiceLocator.Register<ICountriesService>(() => new CountriesService());

    public static MessagesService MessagesService => Get<MessagesService>();

    public static SimpleTimeProfiler SimpleTimeProfiler => Get<SimpleTimeProfiler>();

    public static EnvironmentConfigurationManager EnvironmentConfigurationManager => Get<EnvironmentConfigurationManager>();

    public static GameStateManager GameStateManager => Get<GameStateManager>();

    /// <summary>Null where nothing is kept for reuse, as in a room under test.</summary>
    public static PoolManager? PoolManager => ServiceLocator.Get<PoolManager>();
}
