/*
 * Switches between hovering and flying, with _isHolding for the phase and _since for its
 * beginning. PerformAction waits out the hover, then StartFlying draws a direction and a duration,
 * and FlyOn flies until the time is up. The direction is kept in _direction, where walls and
 * bounces turn it, and is copied to Fly.Move during a flight.
 */
namespace Drovane.Run.Ai;

public enum FlyDirectionType
{
    Free = 0,
    FourWayCardinal = 1,
    FourWayDiagonal = 2,
    EightWay = 3,
    Horizontal = 4,
    Vertical = 5,
    FourWayCardinalChangeAxis = 6,
}

/// <summary>Hovers, flies somewhere, hovers.</summary>
public sealed class AIActionFlyPatrolRandom : AIFlyAction, IBoundsBouncer
{
    /// <summary>
    /// Makes a diagonal as long as a straight way: the squares of its two parts add up to 1.
    /// </summary>
    private const float Diagonal = 0.70710678f;

    private float _originalFlySpeed;
    private bool _isHolding;
    private double _since;
    private float _timeToFly;
    private Vector2 _direction;

    [Authored("Seconds of a flight.")] public FloatRange TimeToFlyRange { get; init; } = new(1f, 2f);

    [Authored("Seconds of hovering.")] public float TimeToHold { get; init; } = 2f;

    [Authored("Where it may fly to.")] public FlyDirectionType FlyDirections { get; init; }

    [Authored("Its speed over a flight, as a share.")] public Curve SpeedCurve { get; init; } = Curve.Constant(1f);

    public void Bounce(bool x, bool y) => _direction *= new Vector2(x ? -1f : 1f, y ? -1f : 1f);

    protected override void Initialization()
    {
        // Taken here and not on entry, because FlyOn overwrites Fly.FlySpeed with a share of it,
        // and a second reading would take that share for the whole.
        _originalFlySpeed = Fly.FlySpeed;
        StartHolding();
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        StartHolding();
        Fly.Move = default;
    }

    protected internal override void PerformAction()
    {
        if (!_isHolding)
            FlyOn();
        else if (Time.Now - _since > TimeToHold)
            StartFlying();
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }

    /// <summary>
    /// The zero direction is what stops the flyer at the end of FlyOn, and it makes a bounce during
    /// the hover do nothing.
    /// </summary>
    private void StartHolding() => (_isHolding, _direction, _since) = (true, default, Time.Now);

    private void StartFlying()
    {
        (_isHolding, _since) = (false, Time.Now);
        _direction = PickDirection();
        _timeToFly = TimeToFlyRange.Pick();
    }

    private void FlyOn()
    {
        _direction = TurnFromObstacles(_direction);
        var passed = (float)(Time.Now - _since);
        // Must come before Fly.Move is set: StartHolding clears _direction, so this same call
        // already brings the flyer to a stop.
        if (passed > _timeToFly)
            StartHolding();
        Fly.Move = _direction;
        // After 0.75 of 1.5 seconds the curve is read at 0.5; a flight of no length reads its end.
        Fly.FlySpeed = SpeedCurve.At(_timeToFly > 0f ? passed / _timeToFly : 1f) * _originalFlySpeed;
    }

    /// <summary>
    /// EightWay first chooses between straight and diagonal, then one of four, so each way has a
    /// chance of 1 in 8.
    /// </summary>
    private Vector2 PickDirection() => FlyDirections switch
    {
        FlyDirectionType.Free => Rng.InCircle(),
        FlyDirectionType.FourWayCardinal => PickCardinal(),
        FlyDirectionType.FourWayDiagonal => PickDiagonal(),
        FlyDirectionType.EightWay => Rng.Chance(0.5) ? PickDiagonal() : PickCardinal(),
        FlyDirectionType.Horizontal => new(PickSign(), 0f),
        FlyDirectionType.Vertical => new(0f, PickSign()),
        FlyDirectionType.FourWayCardinalChangeAxis => _direction.X > 0f ? new(PickSign(), 0f) : new(0f, PickSign()),
        _ => throw new ArgumentOutOfRangeException(nameof(FlyDirections), FlyDirections, null),
    };

    private static Vector2 PickCardinal() => Rng.Chance(0.5) ? new(PickSign(), 0f) : new(0f, PickSign());

    private static Vector2 PickDiagonal() => new(PickSign() * Diagonal, PickSign() * Diagonal);

    private static float PickSign() => Rng.Chance(0.5) ? 1f : -1f;
}
