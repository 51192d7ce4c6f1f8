namespace Drovane.Foundation;

/// <summary>Hands each message that is serious enough to every provider, in order.</summary>
public sealed class LoggerManagerManager : ILoggerManager
{
    private readonly List<ILoggerProvider> _providers = [];

    public LoggerManagerManager(IEnumerable<ILoggerProvider> providers, LogLevel logLevel)
    {
        foreach (var provider in providers)
            AddProvider(provider);
        LogLevel = logLevel;
    }

    public bool Enabled { get; set; } = true;

    public LogLevel LogLevel { get; set; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public void AddProvider(ILoggerProvider loggerProvider) => _providers.Add(loggerProvider);

    public void Info(string message) => Write(LogLevel.Info, provider => provider.Info(message));

    public void Warning(string message) => Write(LogLevel.Warning, provider => provider.Warning(message));

    public void Error(string message) => Write(LogLevel.Error, provider => provider.Error(message));

    public void Exception(Exception exception) => Write(LogLevel.Exception, provider => provider.Exception(exception));

    private void Write(LogLevel kind, Action<ILoggerProvider> write)
    {
        if (LogLevel <= kind)
            _providers.ForEach(write);
    }
}
