namespace Drovane.App;

/// <summary>One line of the start-up.</summary>
public sealed class LoadStep(string name, Func<GameTemplateLoader, Task> run)
{
    public LoadStep(string name, Func<Task> run) : this(name, _ => run()) { }

    public LoadStep(string name, Action run) : this(name, _ => run()) { }

    public LoadStep(string name, Action<GameTemplateLoader> run) : this(name, loader =>
    {
        run(loader);
        return Task.CompletedTask;
    })
    { }

    public string Name => name;

    /// <summary>Where the step counter stands after this step. Without one it goes up by 1.</summary>
    public int? Milestone { get; init; }

    /// <summary>If the watchdog has lost patience by the end of this step, the start-up goes no further.</summary>
    public bool IsCheckpoint { get; init; }

    /// <summary>The loading bar moves on after it.</summary>
    public bool Ticks { get; init; }

    public Task RunAsync(GameTemplateLoader loader) => run(loader);
}
