namespace Drovane.Foundation;

/// <summary>Writes to the engine's log, whose sinks are the console and the log file.</summary>
public sealed class EngineConsoleLoggerProvider : ILoggerProvider
{
    public void Info(string message) => Log.Info(message);

    public void Warning(string message) => Log.Warning(message);

    public void Error(string message) => Log.Error(message);

    public void Exception(Exception exception) => Log.Error(exception.ToString());
}
