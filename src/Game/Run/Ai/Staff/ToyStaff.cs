using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

// What toys do: keep time, and climb their strings.

/// <summary>Walks faster or slower while its state lasts.</summary>
public sealed class AIActionHurry : AIAction
{
    [Authored("Times its usual speed.")] public float Pace { get; init; } = 1.5f;

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        SetPace(PaceReason.Mood, Pace);
    }

    protected internal override void PerformAction() { }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        SetPace(PaceReason.Mood, 1f);
    }
}

/// <summary>Follows the path of its body while its state lasts. AIDecisionPathComplete tells when it is at the end.</summary>
public sealed class AIActionRidePath : AIAction, IContentChecked
{
    private PathMover? _path;

    [Authored("Units a second.")] public float Speed { get; init; } = 4f;

    [Authored("From the end to the beginning.")] public bool IsBackwards { get; init; }

    [Authored("Heard as it arrives.")] public string StopSound { get; init; } = "";

    public IEnumerable<string> FindFaults()
    {
        if (Get<PathMover>() is null)
            yield return "there is no path to ride on";
    }

    protected override void Initialization() => _path = Get<PathMover>();

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _path?.Speed = Speed;
        Go();
    }

    protected internal override void PerformAction() => Go();

    protected internal override void OnExitState()
    {
        base.OnExitState();
        _path?.Direction = 0;
        Audio.PlayAt(StopSound, Position);
    }

    // A string does not run on while whoever hangs on it is held.
    protected override void OnUpdate(float seconds)
    {
        if (InProgress && Brain.IsHeld)
            _path?.Direction = 0;
    }

    private void Go() => _path?.Direction = IsBackwards ? -1 : 1;
}
