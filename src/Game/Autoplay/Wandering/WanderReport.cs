using System.Text.Json;
using Drovane.DebugTools;
using Drovane.Model.Commands;

namespace Drovane.Autoplay;

/// <summary>What one or more walks have come to.</summary>
public sealed class WanderReport
{
    private static readonly JsonSerializerOptions Names = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public int Presses { get; set; }

    public int Errors { get; set; }

    public int Stuck { get; set; }

    public SortedSet<string> ViewsOpened { get; init; } = [];

    public SortedSet<string> CommandsRun { get; init; } = [];

    public SortedSet<int> WorldsPlayed { get; init; } = [];

    /// <summary>Each with its view: cut off, or one over another.</summary>
    public SortedSet<string> CrampedTexts { get; init; } = [];

    /// <summary>What all objects take, every ten minutes.</summary>
    public List<double> HeapMb { get; init; } = [];

    public double SlowestStepMs { get; set; }

    /// <summary>Loading screens apart.</summary>
    public List<SlowStep> SlowSteps { get; init; } = [];

    /// <summary>Methods for which the game waited until they were compiled, loading screens apart.</summary>
    public SortedSet<string> CompiledInPlay { get; init; } = [];

    /// <summary>Each fault once, with the seed and the presses that led to it.</summary>
    public List<string> Failures { get; init; } = [];

    public bool HasFailed => Errors + Stuck > 0;

    public void Add(WanderReport other)
    {
        Presses += other.Presses;
        Errors += other.Errors;
        Stuck += other.Stuck;
        ViewsOpened.UnionWith(other.ViewsOpened);
        CommandsRun.UnionWith(other.CommandsRun);
        WorldsPlayed.UnionWith(other.WorldsPlayed);
        CrampedTexts.UnionWith(other.CrampedTexts);
        HeapMb.AddRange(other.HeapMb);
        Failures.AddRange(other.Failures);
        SlowestStepMs = Math.Max(SlowestStepMs, other.SlowestStepMs);
        SlowSteps.AddRange(other.SlowSteps);
        CompiledInPlay.UnionWith(other.CompiledInPlay);
    }

    /// <summary>The failures, and as the last line the figures as one JSON object.</summary>
    public override string ToString() => string.Join("\n\n", Failures.Append(JsonSerializer.Serialize(new
    {
        presses = Presses,
        errors = Errors,
        stuck = Stuck,
        viewsOpened = ViewsOpened,
        viewsNeverOpened = NamesOf<IViewBase>().Except(ViewsOpened),
        commandsNeverRun = NamesOf<IModelCommand>().Except(CommandsRun),
        worldsPlayed = WorldsPlayed,
        crampedTexts = CrampedTexts,
        heapMb = HeapMb,
        slowestStepMs = Math.Round(SlowestStepMs, 1),
        slowSteps = SlowSteps.OrderByDescending(static step => step.Ms),
        compiledInPlay = CompiledInPlay,
    }, Names)));

    private static IEnumerable<string> NamesOf<T>() => typeof(WanderReport).Assembly.GetTypes()
        .Where(type => type is { IsAbstract: false, IsGenericType: false } && type.IsAssignableTo(typeof(T)) && !IsForDebugging(type))
        .Select(type => type.Name).Order(StringComparer.Ordinal);

    private static bool IsForDebugging(Type type) =>
        type.Namespace == typeof(Presets).Namespace || type.Name.Contains("Debug", StringComparison.Ordinal);
}
