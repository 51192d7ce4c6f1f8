namespace Drovane.Run.Rooms;

/// <summary>Moves to and fro for ever, during a pause too.</summary>
public sealed class MoveCurve : Component
{
    private Vector2 _home;

    [Authored("How far it is at each moment of a round, 0 to 1.", Required = true)] public Curve? Curve { get; init; }
    [Authored("Seconds for a round.")] public float CurveDuration { get; init; } = 1f;
    [Authored("The way that it goes.")] public Vector2 DirectionModulator { get; init; } = Vector2.UnitY;

    protected override void OnCreated() => _home = Object.LocalPosition;

    protected override void OnUpdate(float seconds) =>
        Object.LocalPosition = _home + DirectionModulator * Curve!.At((float)(Time.Real % CurveDuration));
}
