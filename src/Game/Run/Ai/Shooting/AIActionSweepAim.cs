namespace Drovane.Run.Ai;

/// <summary>Turns its weapon along an arc, ahead of where it faces, without shooting. Done at the end of it.</summary>
public sealed class AIActionSweepAim : AIAimingAction, IEnding
{
    [Authored("Degrees above straight ahead at the beginning.")] public float From { get; init; } = 60f;

    [Authored("The same at the end.")] public float To { get; init; }

    [Authored("How long it takes.")] public float Seconds { get; init; } = 3f;

    public bool IsDone => Brain.TimeInThisState >= Seconds;

    protected internal override void PerformAction()
    {
        var degrees = float.Lerp(From, To, MathF.Min(Brain.TimeInThisState / Seconds, 1f));
        Aim?.SetCurrentAim(UtilsMath.Rotate(Vector2.UnitX, degrees) * new Vector2(StraightAhead.X, 1f));
    }
}
