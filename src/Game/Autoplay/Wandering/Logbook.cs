/*
 * Gathers what happens during a walk into one WanderReport. Walk calls NoteStep after each step
 * and NoteStuck when the wanderer can't go on, while errors and commands arrive through handlers
 * that stay registered from the constructor until Dispose. Walk creates it before it launches the
 * game, so the start is watched too. Errors and dead ends both go through Tell, which writes down
 * only the first of those that read alike.
 */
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
    private readonly CompilerLog _compiler = new();
    private readonly WanderReport _report = new();
    private double _weighedAt = Time.Real;

    public Logbook(Wanderer wanderer, int seed)
    {
        (_wanderer, _seed) = (wanderer, seed);
        WorkClock.TellsQueue = true;
        Log.Add(NoteLog);
        ModelCommandManagerOffline.Succeeded += NoteCommand;
    }

    public WanderReport Report
    {
        // Compiled methods are fetched only here because the runtime tells of them late; a set
        // takes them, so reading twice adds nothing twice. The caller gets the live report, and
        // Walk.ApplyPreset relies on that to clear CommandsRun.
        get
        {
            _report.CompiledInPlay.UnionWith(_compiler.Methods());
            return _report;
        }
    }

    public void NoteStep()
    {
        // Loading and changes of state are not timed, and drawing is taken off: 20 ms with 6 ms of
        // drawing count as 14, which is not slow.
        if (Maybe.GameStateManager is { CurrentState: not null, IsTransitioning: false } && Whereabouts.TopView is not LoadingView)
            NoteTime(Perf.StepMs - Perf.Ms(Phase.Draw));
        _report.Presses = _wanderer.Presses;
        // Views inside others are not opened by name, they only appear.
        if (Time.Frame % StepsBetweenLooks == 0)
            _report.ViewsOpened.UnionWith(Reach.Shown(static widget => widget is IViewBase).Select(static view => view.GetType().Name));
        if (Time.Frame % StepsBetweenReadings == 0)
            _report.CrampedTexts.UnionWith(_texts.Look());
        // The full collection leaves only what is still in use to be weighed. A walk of less than
        // 600 s has no weighing.
        if (Time.Real >= _weighedAt + SecondsBetweenWeighings)
        {
            _weighedAt = Time.Real;
            _report.HeapMb.Add(Math.Round(GC.GetTotalMemory(forceFullCollection: true) / BytesOfAMegabyte));
        }
        if (Whereabouts.IsInRoom)
            _report.WorldsPlayed.Add(S.PlayerModel.PlayedWorld);
    }

    public void NoteStuck(string why)
    {
        _report.Stuck++;
        var controls = Whereabouts.Controls().Select(ControlNames.Describe).Distinct().Take(8);
        // The controls stand on a second line because Tell compares only the first, so other
        // controls don't make the same dead end a new one.
        Tell($"STUCK on {Whereabouts.Name}: {why}\nWithin reach: {string.Join(", ", controls)}");
    }

    public void Dispose()
    {
        Log.Remove(NoteLog);
        ModelCommandManagerOffline.Succeeded -= NoteCommand;
        _compiler.Dispose();
        WorkClock.TellsQueue = false;
    }

    private void NoteTime(double milliseconds)
    {
        // This has to happen now, as CompilerLog reckons the span of the step back from the
        // present moment.
        if (Perf.MethodsCompiled > 0)
            _compiler.NoteStep();
        _report.SlowestStepMs = Math.Max(_report.SlowestStepMs, milliseconds);
        if (milliseconds > SlowStep.LeastMs)
            _report.SlowSteps.Add(new()
            {
                In = Whereabouts.Name,
                Seed = _seed,
                Second = Math.Round(Time.Real, 2),
                Ms = Math.Round(milliseconds, 1),
                WorkMs = Math.Round(Perf.WorkMs, 1),
                QueuedMs = Math.Round(Perf.QueuedMs, 1),
                Compiled = Perf.MethodsCompiled,
                CollectorMs = Math.Round(Perf.CollectorMs, 1),
            });
    }

    private void NoteCommand(IModelCommand command)
    {
        _report.CommandsRun.Add(command.GetType().Name);
        // A purchase counts as itself and as the command it grants.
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
            _report.Errors++;
            Tell($"ERROR {text}");
        }
    }

    private void Tell(string failure)
    {
        var lines = failure.Split('\n');
        // Only letters are compared: "ERROR item 12 lost" and "ERROR item 7 lost" are one failure,
        // though Errors counts both. The text is joined at once, since LastPresses is the
        // wanderer's live queue and soon holds other presses.
        if (_told.Add(string.Concat(lines[0].Where(char.IsLetter))))
            _report.Failures.Add(string.Join('\n', lines.Take(LinesOfAFailure)
                .Append($"Seed {_seed}, at {Time.Real:0.00} s, after:").Concat(_wanderer.LastPresses)));
    }
}
