namespace Drovane.Run.Ai;

/// <summary>Goes wherever its target went, a little later.</summary>
public sealed class AIActionFollowTrail : AIFlyAction
{
    private const float StepSeconds = 0.05f;
    private const int StepsKept = 128;
    private const float Haste = 9f;

    private readonly Vector2[] _trail = new Vector2[StepsKept];
    private int _steps;
    private float _sinceStep;

    [Authored("Seconds between the target and itself, at most 6.")] public float Delay { get; init; } = 2f;

    protected internal override void PerformAction()
    {
        if (_steps == 0)
            return;

        var back = Math.Min((int)(Delay / StepSeconds), Math.Min(_steps, StepsKept) - 1);
        var way = _trail[(_steps - 1 - back) % StepsKept] - Position;
        Fly.Move = UtilsMath.Unit(way) * MathF.Min(way.Length() * Haste / Fly.FlySpeed, 1f);
    }

    // Also while it does something else: the trail is older than the chase.
    protected override void OnUpdate(float seconds)
    {
        if (Target is not { } target)
            return;

        for (_sinceStep += seconds; _sinceStep >= StepSeconds; _sinceStep -= StepSeconds)
            _trail[_steps++ % StepsKept] = target.Position;
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }
}
