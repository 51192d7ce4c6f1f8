using Drovane.Run;

namespace Drovane.Bench.Worlds;

/// <summary>What the steps of a run cost, apart for those that bring a new room.</summary>
internal sealed class StepCost
{
    private const int StepsOfAnEntry = 3;

    private int _entryStepsLeft;

    /// <summary>The slowest step of each entry into a room.</summary>
    public List<double> EntryMilliseconds { get; init; } = [];

    public long Steps { get; set; }

    public long Bytes { get; set; }

    public long EntryBytes { get; set; }

    public static void Print(List<StepCost> runs)
    {
        var entries = runs.SelectMany(run => run.EntryMilliseconds).Order().ToList();
        if (entries.Count == 0)
            return;

        var steps = runs.Sum(run => run.Steps);
        Console.WriteLine($"\nentering a room: median {entries[entries.Count / 2]:0.0} ms, slowest {entries[^1]:0.0} ms");
        Console.WriteLine($"garbage a step: {runs.Sum(run => run.Bytes) / steps} bytes, "
            + $"{runs.Sum(run => run.EntryBytes) / steps} of them from entering");
    }

    public void Step(Headless world)
    {
        var room = DrovaneLevelManager.Instance;
        var (before, start) = (GC.GetAllocatedBytesForCurrentThread(), WorkClock.Ms);
        world.Step();
        var (bytes, milliseconds) = (GC.GetAllocatedBytesForCurrentThread() - before, WorkClock.Ms - start);
        Steps++;
        Bytes += bytes;
        if (DrovaneLevelManager.Instance is { } now && now != room)
        {
            _entryStepsLeft = StepsOfAnEntry;
            EntryMilliseconds.Add(0d);
        }
        if (_entryStepsLeft-- <= 0)
            return;

        EntryBytes += bytes;
        EntryMilliseconds[^1] = Math.Max(EntryMilliseconds[^1], milliseconds);
    }
}
