namespace Drovane.Autoplay;

/// <summary>A step that took longer than its picture may stand.</summary>
public sealed record SlowStep
{
    public const double LeastMs = 16d;

    /// <summary>The view or the room.</summary>
    public string In { get; init; } = "";

    public int Seed { get; init; }

    /// <summary>Since the wanderer began.</summary>
    public double Second { get; init; }

    public double Ms { get; init; }

    /// <summary>Of them, what the main thread worked.</summary>
    public double WorkMs { get; init; }

    /// <summary>What it waited for its turn on a busy machine. The rest it waited for a disk, a lock or the collector.</summary>
    public double QueuedMs { get; init; }

    /// <summary>Methods that were compiled meanwhile.</summary>
    public long Compiled { get; init; }

    /// <summary>For how long the collector of unused objects stopped the game.</summary>
    public double CollectorMs { get; init; }
}
