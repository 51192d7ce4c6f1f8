namespace Drovane.Autoplay;

/// <summary>Chooses what has been pressed least: first among the kinds of control on the screen, then among the cells of a kind.</summary>
internal sealed class Curiosity(Random chance)
{
    // A list of three hundred perks is not worth three hundred buttons.
    private const int MostCellsThatCount = 4;
    private const double Whim = 1d;

    private readonly Dictionary<string, int> _presses = [];
    private readonly HashSet<string> _startRuns = [];
    private string? _last;

    public Widget Choose(List<Widget> controls, bool avoidsRuns = false)
    {
        var kinds = controls.GroupBy(KindOf).ToList();
        if (avoidsRuns && !kinds.TrueForAll(kind => _startRuns.Contains(kind.Key)))
            kinds.RemoveAll(kind => _startRuns.Contains(kind.Key));
        var kind = kinds.MinBy(kind => Dullness(kind.Key, Math.Min(kind.Count(), MostCellsThatCount)) + Delay(kind))!;
        var (control, cell) = kind.Select((control, place) => (control, Cell: $"{kind.Key} {place}")).MinBy(one => Dullness(one.Cell, 1));
        Count(cell);
        Count(_last = kind.Key);
        return control;
    }

    public bool SeesNew(List<Widget> controls) => controls.Exists(control => !_presses.ContainsKey(KindOf(control)));

    /// <summary>The menu was left for a run, by the control chosen last.</summary>
    public void NoteRunStarted()
    {
        if (_last is not null)
            _startRuns.Add(_last);
    }

    // A button that has been switched on is a new one, and so is the "Yes" of a question that another screen asks.
    private static string KindOf(Widget control) =>
        $"{Whereabouts.Asker} {ControlNames.PathOf(control)}{(control is Button { Can: false } ? " (off)" : "")}";

    // Some screens come only once: first the single buttons, then the cells, and last what closes it.
    private static double Delay(IGrouping<string, Widget> kind) => kind.Any(ControlNames.IsExit) ? 0.9d : kind.Count() > 1 ? 0.5d : 0d;

    private double Dullness(string key, int cells) => (double)_presses.GetValueOrDefault(key) / cells + chance.NextDouble() * Whim;

    private void Count(string key) => _presses[key] = _presses.GetValueOrDefault(key) + 1;
}
