using Drovane.Model.Run;
using Drovane.Social;

namespace Drovane.Run.Hud;

/// <summary>Turns a titan's health into trophies: one for each segment of a phase, and the rest of them when the phase is beaten.</summary>
public sealed class TitanTally
{
    /// <summary>Phases beaten while the last one lasts. Its segments grow, and each is followed by a breather.</summary>
    public const int TitanPhase13Index = 12;

    private readonly CoreGameModel _run;
    private readonly int[] _trophiesByPhase;
    private readonly float[] _lastThresholds;

    /// <summary>The titan of a resumed run has its phase's whole health again, so that phase is paid anew.</summary>
    public TitanTally(CoreGameModel run, int[] trophiesByPhase, float[] lastThresholds)
    {
        _run = run;
        _trophiesByPhase = trophiesByPhase;
        _lastThresholds = lastThresholds;
        BeginPhase();
    }

    public int Level => Math.Min(_run.EnemiesBossKilled + 1, _trophiesByPhase.Length);

    public int Trophies => _run.TitanTrophies;

    public bool IsPhase13 => _run.EnemiesBossKilled == TitanPhase13Index;

    private int Segments => TitanHelpers.GetTitanNumberTrophiesForPhase(_run.EnemiesBossKilled, _trophiesByPhase);

    private bool HasThresholds => IsPhase13 && _lastThresholds.Length > 0;

    /// <summary>Where the segments of this phase end on a bar that empties towards the left.</summary>
    public float[] GetMarks() => HasThresholds
        ? [.. _lastThresholds.SkipLast(1).Select(lost => 1f - lost).Reverse(), 1f]
        : [.. Enumerable.Range(1, Segments).Select(segment => (float)segment / Segments)];

    public void BeatPhase()
    {
        _run.EnemiesBossKilled++;
        BeginPhase();
    }

    /// <summary>True when that health has earned a trophy.</summary>
    public bool PaySegments(int health, int maximum)
    {
        var unpaid = CountPassedTitanSegments(1f - (float)health / maximum) - _run.TitanHealthSegmentsCrossed;
        if (unpaid <= 0)
            return false;

        var step = Math.Max(1, Math.Min(unpaid, Segments - 1));
        _run.TitanHealthSegmentsCrossed += step;
        _run.TitanTrophies += step;
        return true;
    }

    private int CountPassedTitanSegments(float progress)
    {
        if (!HasThresholds)
            return (int)(Segments * progress);

        var passed = 0;
        while (passed < _lastThresholds.Length && _lastThresholds[passed] <= progress)
            passed++;
        return passed;
    }

    private void BeginPhase()
    {
        _run.TitanTrophies = TitanHelpers.GetTitanNumberTrophiesForPhaseTotal(_run.EnemiesBossKilled - 1, _trophiesByPhase);
        _run.TitanHealthSegmentsCrossed = 0;
    }
}
