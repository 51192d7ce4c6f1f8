using Drovane.Autoplay;

namespace Drovane.Bench.Wandering;

/// <summary>Ends the process when a step of the game never does, and tells what was pressed before.</summary>
internal sealed class HangWatch : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private readonly Timer _timer;
    private volatile Walk? _walk;
    private volatile bool _hasStepped;

    public HangWatch(int seed) => _timer = new Timer(_ => Check(seed), null, Patience, Patience);

    public void NoteStep(Walk walk) => (_walk, _hasStepped) = (walk, true);

    public void Dispose() => _timer.Dispose();

    private void Check(int seed)
    {
        if (!_hasStepped)
        {
            Console.WriteLine($"A step has not ended for a minute. Seed {seed}, after:");
            Console.WriteLine(string.Join('\n', _walk?.Wanderer.LastPresses ?? []));
            Environment.Exit(1);
        }
        _hasStepped = false;
    }
}
