/*
 * Steers a flyer by summing wishes: keep near the flock, fly as it flies, keep clear of its
 * members and of walls, and follow the hero. PerformAction clears _steering and _thrust, lets
 * MindFlock, MindObstacles and ChaseHero change them, then turns the direction by the one and
 * changes the speed by the other. Members find each other through the list on the level manager,
 * which this code only reads. Fly.Move holds a direction of length one between calls, while the
 * pace lives in Fly.FlySpeed.
 */
namespace Drovane.Run.Ai;

public enum InitialDirectionType
{
    TowardsPlayer = 0,
    CenterOfFlock = 1,
    Random = 2,
}

/// <summary>Flies with its like: not too near, not too far, the same way, and after the hero.</summary>
public sealed class AIActionFlyFlocking : AIFlyAction, IBoundsBouncer
{
    /// <summary>
    /// Serves both as a distance in units and, in MindFlock, as the least length of an averaged
    /// heading.
    /// </summary>
    private const float Least = 0.1f;
    private const float SightLength = 100f;
    private const float DegreesPerRadian = 180f / MathF.PI;

    private float _maxSpeed;
    private float _leastAlong;
    private double _enterTime;
    /// <summary>
    /// Lets it go on the same way when something has set the move to zero in the meantime.
    /// </summary>
    private Vector2 _lastSeenFlyDirection;
    private float _steering;
    private float _thrust;

    [Authored("Where it sets out to.")] public InitialDirectionType InitialDirectionType { get; init; }

    [Authored("How far it sees its like.")] public float FlockDetectionDistance { get; init; } = 25f;

    [Authored("Degrees in which it sees them.")] public float FlockDetectionFieldOfView { get; init; } = 300f;

    [Authored("How much it wants to be among the others.")] public float CohesionFactor { get; init; } = 0.32f;

    [Authored("How much it wants to fly as the others do.")] public float AlignmentFactor { get; init; } = 0.46f;

    [Authored("How much room it wants around itself.")] public float SeparationFactor { get; init; } = 0.46f;

    [Authored("How much it minds walls.")] public float ObstacleAvoidanceFactor { get; init; } = 0.15f;

    [Authored("How much it wants the hero.")] public float PlayerChaseFactor { get; init; } = 0.55f;

    [Authored("How sharply it turns.")] public float GlobalTurningSpeedFactor { get; init; } = 20f;

    [Authored("How much its wishes change its speed.")] public float VelocityModulation { get; init; }

    [Authored("Its speed follows the curve instead.")] public bool SpeedCurveOverridesAlgorithm { get; init; }

    [Authored("Seconds over which the curve runs.")] public float TimeInState { get; init; } = 5f;

    [Authored("Its speed, as a share.")] public Curve SpeedCurve { get; init; } = Curve.Constant(1f);

    public Vector2 Direction => UtilsMath.Unit(Fly.Move);

    private static List<AIActionFlyFlocking>? Flock => DrovaneLevelManager.Instance?.FlyingFlock;

    /// <summary>
    /// Writes to Fly.Move because the next PerformAction starts from it; the axis that was not hit
    /// keeps its value.
    /// </summary>
    public void Bounce(bool x, bool y)
    {
        var direction = Direction;
        Fly.Move = new(x ? -direction.X : Fly.HorizontalMove, y ? -direction.Y : Fly.VerticalMove);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Needs the base call first, which finds Fly. This speed is the upper limit for the
        // flock's wishes and the full measure for the curve.
        _maxSpeed = Fly.FlySpeed;
    }

    /// <summary>
    /// Kept as a cosine, to compare with a dot product: 300 degrees give cos 150, about -0.87, so a
    /// neighbour at the side (0) is seen and one straight behind (-1) is not.
    /// </summary>
    protected override void Initialization() => _leastAlong = MathF.Cos(FlockDetectionFieldOfView / 2f / DegreesPerRadian);

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        if (Fly.Move == Vector2.Zero)
            Fly.Move = PickInitialDirection();
        _enterTime = Time.Now;
    }

    protected internal override void PerformAction()
    {
        (_steering, _thrust) = (0f, 0f);
        if (Direction == Vector2.Zero)
            Fly.Move = _lastSeenFlyDirection != Vector2.Zero ? _lastSeenFlyDirection : PickInitialDirection();
        var direction = Direction;
        // Must come first of the three: inside its loop it assigns _thrust instead of adding,
        // which would wipe out what the others had put there.
        MindFlock(direction);
        MindObstacles(direction);
        ChaseHero(direction);

        // A steering of 0.1 with a factor of 20 and a frame of 0.02 seconds turns it by 0.04
        // radians, about 2.3 degrees.
        direction = UtilsMath.Unit(UtilsMath.Rotate(direction, _steering * DegreesPerRadian * GlobalTurningSpeedFactor * Time.Delta));
        Fly.Move = _lastSeenFlyDirection = direction;
        // With the curve, 2.5 of 5 seconds read it at 0.5. Without it, a VelocityModulation of 0
        // leaves the speed as it is, whatever the thrust.
        Fly.FlySpeed = SpeedCurveOverridesAlgorithm
            ? SpeedCurve.At((float)(Time.Now - _enterTime) / TimeInState) * _maxSpeed
            : Math.Clamp(Fly.FlySpeed + VelocityModulation * _thrust * Time.Delta, 0f, _maxSpeed);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }

    private void MindFlock(Vector2 direction)
    {
        if (Flock is not { } flock)
            return;

        var (position, heading, count) = (Vector2.Zero, Vector2.Zero, 0);
        foreach (var other in flock)
        {
            var way = other.Position - Position;
            var distance = way.Length();
            // The list may hold this flyer too. The lower limit also keeps the divisions by
            // distance below from blowing up.
            if (other == this || distance < Least || distance > FlockDetectionDistance)
                continue;

            way /= distance;
            var along = Vector2.Dot(way, direction);
            if (along < _leastAlong)
                continue;

            position += other.Position;
            heading += other.Direction;
            count++;
            // Only those ahead make it turn aside, and nearer ones more: a factor of 0.46 gives
            // 0.23 at 2 units and 0.92 at half a unit.
            if (along > 0f)
                _steering -= SeparationFactor * Side(direction, way) / distance;
            // The last one decides.
            _thrust = (along < 0f ? 1f : -1f) * SeparationFactor / distance;
        }
        if (count == 0)
            return;

        TurnTo(direction, DirectionTo(position / count), CohesionFactor);
        // Headings that cancel out, as of two neighbours flying in opposite directions, tell no
        // common way; the zero vector then adds nothing in TurnTo.
        TurnTo(direction, heading.Length() > Least * count ? Vector2.Normalize(heading) : default, AlignmentFactor);
    }

    private void MindObstacles(Vector2 direction)
    {
        // A hit at 1 unit or less is passed over, so the division below can only weaken the
        // factor: 0.15 becomes 0.05 at 3 units.
        if (!Physics.Ray(Position, direction, SightLength, DrovaneLayerManager.ObstaclesNotOneWayLayerMask, out var hit, solids: true)
            || hit.Distance <= 1f)
            return;

        _steering += ObstacleAvoidanceFactor * Side(direction, hit.Normal) / hit.Distance;
        _thrust -= ObstacleAvoidanceFactor / hit.Distance;
    }

    private void ChaseHero(Vector2 direction)
    {
        if (DrovaneLevelManager.Player is { } hero && !hero.ShouldDetectionBeIgnoredBy(Object))
            TurnTo(direction, DirectionTo(hero.Position), PlayerChaseFactor);
    }

    /// <summary>
    /// The wish to turn grows with the angle: 0 for what lies ahead, the full factor at a right
    /// angle, nearly double when almost behind. Thrust gains when the wanted way lies ahead and
    /// loses when it lies behind. A zero vector as the wanted way changes neither.
    /// </summary>
    private void TurnTo(Vector2 direction, Vector2 wanted, float factor)
    {
        var along = Vector2.Dot(wanted, direction);
        _steering += factor * (1f - along) * Side(direction, wanted);
        _thrust += factor * along;
    }

    /// <summary>
    /// Within 0.1 units it counts as being there and gives zero, which also avoids normalizing a
    /// vector without length.
    /// </summary>
    private Vector2 DirectionTo(Vector2 place)
    {
        var way = place - Position;
        return way.Length() < Least ? default : Vector2.Normalize(way);
    }

    /// <summary>
    /// Only the sign, 1 or -1 for the two sides and 0 when both lie in one line; the callers supply
    /// the strength.
    /// </summary>
    private static float Side(Vector2 direction, Vector2 other) => MathF.Sign(UtilsMath.Cross(direction, other));

    private Vector2 PickInitialDirection()
    {
        switch (InitialDirectionType)
        {
            case InitialDirectionType.TowardsPlayer when DrovaneLevelManager.Player is { } hero && !hero.ShouldDetectionBeIgnoredBy(Object):
                return DirectionTo(hero.Object);
            case InitialDirectionType.CenterOfFlock when Flock is { Count: > 1 } flock:
                return UtilsMath.Unit(FindCenter(flock) - Position);
            default:
                // Also reached when the hero is missing or to be ignored, or the flock has no
                // second member. Both parts stay above zero, so there is a direction to take.
                return UtilsMath.Unit(new(Rng.Range(0.001f, 1f), Rng.Range(0.001f, 1f)));
        }
    }

    /// <summary>
    /// Counts this flyer in, unlike the average in MindFlock. The caller makes sure that the list
    /// is not empty.
    /// </summary>
    private static Vector2 FindCenter(List<AIActionFlyFlocking> flock)
    {
        var sum = Vector2.Zero;
        foreach (var member in flock)
            sum += member.Position;
        return sum / flock.Count;
    }
}
