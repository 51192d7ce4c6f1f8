namespace Drovane.Engine;

/// <summary>A fresh world without a window: its own clock, seeded random numbers, no sound. As fast as the processor allows.</summary>
public sealed class Headless : IDisposable
{
    private readonly IClock _clockBefore = Time.Clock;
    private readonly Random _randomBefore = Rng.Source;
    private readonly SynchronizationContext? _contextBefore = SynchronizationContext.Current;

    public Headless(int seed = 1)
    {
        MainThread.Claim();
        Scenes.Reset();
        Loop.Reset();
        MainThread.DropPosted();
        Clock = new ManualClock();
        Time.Clock = Clock;
        Rng.Source = new Random(seed);
        Engine.Input.Reset();
        Engine.Input.Source = Input;
        Log.Add(Note);
    }

    public ManualClock Clock { get; }

    /// <summary>Keys, pointer and typing by code.</summary>
    public ScriptedInput Input { get; } = new();

    /// <summary>Everything logged as an error since the start. Other threads log too, so each error makes a new list.</summary>
    public IReadOnlyList<string> Errors { get; private set; } = [];

    public void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Advance(Time.Step);
            Loop.Step();
        }
    }

    /// <summary>Runs for that much unscaled time.</summary>
    public void Run(double seconds) => Step((int)Math.Round(seconds / Time.Step));

    /// <summary>Steps until the test holds. Fails after that much time, so that no test hangs.</summary>
    public void Until(Func<bool> test, double seconds = 60d)
    {
        for (var left = (int)Math.Round(seconds / Time.Step); !test(); left--)
        {
            if (left <= 0)
                throw new TimeoutException($"still waiting after {seconds} s" + string.Concat(Errors.Select(e => "\n" + e)));

            Step();
        }
    }

    /// <summary>Steps until a task is done and returns its result.</summary>
    public T Await<T>(Task<T> task, double seconds = 60d)
    {
        Until(() => task.IsCompleted, seconds);
        return task.GetAwaiter().GetResult();
    }

    public void Await(Task task, double seconds = 60d)
    {
        Until(() => task.IsCompleted, seconds);
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Scenes.Reset();
        Loop.Reset();
        Engine.Input.Reset();
        Log.Remove(Note);
        Time.Clock = _clockBefore;
        Rng.Source = _randomBefore;
        SynchronizationContext.SetSynchronizationContext(_contextBefore);
        MainThread.Release();
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Errors = [.. Errors, text];
    }
}
