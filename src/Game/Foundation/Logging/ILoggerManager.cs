namespace Drovane.Foundation;

/// <summary>The game's log. Messages begin with the class that writes them.</summary>
public interface ILoggerManager : IService
{
    bool Enabled { get; set; }

    LogLevel LogLevel { get; set; }

    void Info(string message);

    void Warning(string message);

    void Error(string message);

    void Exception(Exception exception);
}

/// <summary>Somewhere log messages go to.</summary>
public interface ILoggerProvider
{
    void Info(string message);

    void Warning(string message);

    void Error(string message);

    void Exception(Exception exception);
}

/// <summary>The least serious kind of message that is still written.</summary>
public enum LogLevel
{
    All = 0,
    Info = 1,
    Warning = 2,
    Error = 3,
    Exception = 4,
    None = 5,
}
