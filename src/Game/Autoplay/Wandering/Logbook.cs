using Drovane.Model.Commands;
using Drovane.Services;

namespace Drovane.Autoplay;

/// <summary>Watches a wanderer and writes his report.</summary>
internal sealed class Logbook : IDisposable
{
    private const int LinesOfAFailure = 9;
    private const int StepsBetweenLooks = 15;
    private const int StepsBetweenReadings = 45;
    private const double SecondsBetweenWeighings = 600d;
    private const double BytesOfAMegabyte = 1 << 20;

    private readonly Wanderer _wanderer;
    private readonly int _seed;
    private readonly Lock _writing = new();
    private readonly HashSet<string> _told = [];
    private readonly TextCheck _texts = new();
    private double _weighedAt = Time.Real;

    public Logbook(Wanderer wanderer, int seed)
    {
        (_wanderer, _seed) = (wanderer, seed);
        Log.Add(NoteLog);
        ModelCommandManagerOffline.Succeeded += NoteCommand;
    }

    public WanderReport Report { get; } = new();

    public void NoteStep()
    {
        Report.Presses = _wanderer.Presses;
        // Views inside others are not opened by name, they only appear.
        if (Time.Frame % StepsBetweenLooks == 0)
            Report.ViewsOpened.UnionWith(Reach.Shown(static widget => widget is IViewBase).Select(static view => view.GetType().Name));
        if (Time.Frame % StepsBetweenReadings == 0)
            Report.CrampedTexts.UnionWith(_texts.Look());
        if (Time.Real >= _weighedAt + SecondsBetweenWeighings)
        {
            _weighedAt = Time.Real;
            Report.HeapMb.Add(Math.Round(GC.GetTotalMemory(forceFullCollection: true) / BytesOfAMegabyte));
        }
        if (Whereabouts.IsInRoom)
            Report.WorldsPlayed.Add(S.PlayerModel.PlayedWorld);
        if (Maybe.GameStateManager is { CurrentState: not null, IsTransitioning: false } && Whereabouts.TopView is not LoadingView)
            NoteTime(Perf.StepMs - Perf.Ms(Phase.Draw));
    }

    public void NoteStuck(string why)
    {
        Report.Stuck++;
        var controls = Whereabouts.Controls().Select(ControlNames.Describe).Distinct().Take(8);
        Tell($"STUCK on {Whereabouts.Name}: {why}\nWithin reach: {string.Join(", ", controls)}");
    }

    public void Dispose()
    {
        Log.Remove(NoteLog);
        ModelCommandManagerOffline.Succeeded -= NoteCommand;
    }

    private void NoteTime(double milliseconds)
    {
        Report.SlowestStepMs = Math.Max(Report.SlowestStepMs, milliseconds);
        if (milliseconds > SlowStep.LeastMs)
            Report.SlowSteps.Add(new()
            {
                In = Whereabouts.Name,
                Seed = _seed,
                Second = Math.Round(Time.Real, 2),
                Ms = Math.Round(milliseconds, 1),
                WorkMs = Math.Round(Perf.WorkMs, 1),
                Compiled = Perf.MethodsCompiled,
                CollectorMs = Math.Round(Perf.CollectorMs, 1),
            });
    }

    private void NoteCommand(IModelCommand command)
    {
        Report.CommandsRun.Add(command.GetType().Name);
        if (command is StorePurchaseCommand purchase)
            NoteCommand(purchase.Grant);
    }

    // Any thread may log.
    private void NoteLog(Engine.LogLevel level, string text)
    {
        if (level != Engine.LogLevel.Error)
            return;

        lock (_writing)
        {
            Report.Errors++;
            Tell($"ERROR {text}");
        }
    }

    private void Tell(string failure)
    {
        var lines = failure.Split('\n');
        if (_told.Add(string.Concat(lines[0].Where(char.IsLetter))))
            Report.Failures.Add(string.Join('\n', lines.Take(LinesOfAFailure)
                .Append($"Seed {_seed}, at {Time.Real:0.00} s, after:").Concat(_wanderer.LastPresses)));
    }
}
