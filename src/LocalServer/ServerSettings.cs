namespace Drovane.Embedded;

/// <summary>All that a <see cref="LocalServer"/> is given.</summary>
/// <param name="Now">The server's clock, in UTC. Any thread may ask it.</param>
/// <param name="Module">What the module finds in <c>ctx.env</c>.</param>
public sealed record ServerSettings(Func<DateTime> Now, IReadOnlyDictionary<string, string> Module)
{
    /// <summary>Null keeps everything in memory.</summary>
    public string? File { get; init; }

    /// <summary>For tests and headless games: a call is complete when it returns, ids repeat, and nobody waits for the disk.</summary>
    public bool IsInline { get; init; }

    /// <summary>Somebody else always writes first, once: the module has to try again, as on a real server with many players.</summary>
    public bool IsCrowded { get; init; }

    /// <summary>Runs in place of the game's module.</summary>
    public string? Script { get; init; }

    /// <summary>Hears of faults in the module and the file. Any thread may call it.</summary>
    public Action<string> ReportError { get; init; } = Console.Error.WriteLine;
}
