using Drovane.Kit;

namespace Drovane.Run.Combat;

/// <summary>On a figure that is drawn wider than its body: beside a wall it stands a little off, rather than in it.</summary>
public sealed class StandsClearOfWalls : Component
{
    private const float StepsASecond = 20f;

    private Controller? _body;
    private float _shift;

    [Authored("Half of the figure's width.")] public float HalfWidth { get; init; } = 0.75f;

    protected override void OnCreated() => _body = GetAbove<Controller>();

    protected override void OnEnabled() => _shift = 0f;

    protected override void OnLateUpdate(float seconds)
    {
        if (_body is null)
            return;

        var goal = Overlap(-Vector2.UnitX) - Overlap(Vector2.UnitX);
        _shift += (goal - _shift) * MathF.Min(StepsASecond * seconds, 1f);
        Position = new(_body.Position.X + _shift, Position.Y);
    }

    private float Overlap(Vector2 side)
    {
        // A plate makes heroes smaller.
        var half = HalfWidth * MathF.Abs(_body!.Object.Scale.X);
        var walls = _body.PlatformMask & ~PlatformLayers.OneWay;
        return Physics.Ray(_body.Position, side, half, walls, out var wall, solids: true, but: _body.Object) ? half - wall.Distance : 0f;
    }
}
