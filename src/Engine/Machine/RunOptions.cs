namespace Drovane.Engine;

/// <summary>Why no window can be opened.</summary>
public enum Obstacle
{
    NoDisplay,
    NoOpenGl,
}

/// <summary>How the program runs: what a player never changes, and what automatic runs ask for.</summary>
public sealed record RunOptions
{
    public required string Title { get; init; }

    /// <summary>Called once, when the window is open, before the first step.</summary>
    public required Action Start { get; init; }

    /// <summary>Tells the player in his language why no window opens.</summary>
    public Func<Obstacle, string>? Explain { get; init; }

    /// <summary>Called between two steps, and told whether the last one was drawn.</summary>
    public Action<bool>? AfterStep { get; init; }

    /// <summary>Runs so many steps for each picture, however little real time has passed.</summary>
    public int? StepsPerPicture { get; init; }

    /// <summary>Makes random numbers repeatable.</summary>
    public int? Seed { get; init; }

    /// <summary>Closes the window after that many real seconds.</summary>
    public double? ExitAfter { get; init; }

    /// <summary>Where pictures go.</summary>
    public string? ShotsFolder { get; init; }

    public double ShotEvery { get; init; } = 5d;

    /// <summary>The file that takes the figures of the run at its end.</summary>
    public string? ReportFile { get; init; }

    /// <summary>Somebody sits before it, who can answer a message.</summary>
    internal bool IsWatched => ExitAfter is null && StepsPerPicture is null;

    /// <summary>Pixels of the window; what the player chose if not given.</summary>
    public Vector2? Size { get; init; }
}
