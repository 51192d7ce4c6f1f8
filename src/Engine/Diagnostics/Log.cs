namespace Drovane.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Plain text lines to every sink: the console, a file, a test.</summary>
public static class Log
{
    private static readonly Lock Gate = new();
    private static readonly List<Action<LogLevel, string>> Sinks = [];

    /// <summary>Errors logged since the program started.</summary>
    public static int ErrorCount { get; private set; }

    public static void Add(Action<LogLevel, string> sink)
    {
        lock (Gate)
            Sinks.Add(sink);
    }

    public static void Remove(Action<LogLevel, string> sink)
    {
        lock (Gate)
            Sinks.Remove(sink);
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Logs an exception with what was being done when it came.</summary>
    public static void Error(string doing, Exception error) => Write(LogLevel.Error, $"{doing}: {error}");

    private static void Write(LogLevel level, string text)
    {
        lock (Gate)
        {
            if (level == LogLevel.Error)
                ErrorCount++;
            foreach (var sink in Sinks)
                sink(level, text);
        }
    }
}
