using LogLevel = Drovane.Foundation.LogLevel;

namespace Drovane.GameTests.Foundation;

public sealed class LoggingTests : IDisposable
{
    private readonly QuietWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(LogLevel.All, "iwex")]
    [InlineData(LogLevel.Warning, "wex")]
    [InlineData(LogLevel.Error, "ex")]
    [InlineData(LogLevel.None, "")]
    public void Level_decides_what_is_written(LogLevel level, string expected)
    {
        var sinks = new[] { new Noting(), new Noting() };
        var log = new LoggerManagerManager(sinks, level);
        log.Info("i");
        log.Warning("w");
        log.Error("e");
        log.Exception(new InvalidOperationException("x"));
        Assert.All(sinks, sink => Assert.Equal(expected, sink.Text));
    }

    [Fact]
    public void Error_file_keeps_the_newest_errors()
    {
        ErrorFile.Write(Engine.LogLevel.Warning, "unimportant");
        ErrorFile.Write(Engine.LogLevel.Error, new string('a', 2 << 20));
        ErrorFile.Write(Engine.LogLevel.Error, "newest");
        Assert.Equal("2026-01-01 12:00:00Z 5.1.0 newest\n", File.ReadAllText(_world.PathOf("errors.log")));
        Assert.True(File.Exists(_world.PathOf("errors.old.log")));

        ErrorFile.KeepsAll = true;
        ErrorFile.Write(Engine.LogLevel.Info, "asked for");
        ErrorFile.KeepsAll = false;
        Assert.EndsWith("asked for\n", File.ReadAllText(_world.PathOf("errors.log")));
    }

    private sealed class Noting : ILoggerProvider
    {
        public string Text { get; private set; } = "";

        public void Info(string message) => Text += message;

        public void Warning(string message) => Text += message;

        public void Error(string message) => Text += message;

        public void Exception(Exception exception) => Text += exception.Message;
    }
}
