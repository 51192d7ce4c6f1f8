namespace Drovane.DebugTools;

/// <summary>Remembers the last lines of the log, to be read in the debug menu.</summary>
public sealed class RecentLog : Component
{
    private const int MostLines = 24;
    private const int LongestLine = 300;

    // Any thread may log.
    private static readonly Queue<string> Lines = [];

    /// <summary>The newest first.</summary>
    public static string Read()
    {
        lock (Lines)
            return string.Join('\n', Lines.Reverse());
    }

    protected override void OnCreated() => Log.Add(Keep);

    protected override void OnDestroyed() => Log.Remove(Keep);

    private static void Keep(Engine.LogLevel level, string text)
    {
        lock (Lines)
        {
            Lines.Enqueue($"{Time.Clock.UtcNow:HH:mm:ss} {level}: {text[..Math.Min(text.Length, LongestLine)]}");
            if (Lines.Count > MostLines)
                Lines.Dequeue();
        }
    }
}
