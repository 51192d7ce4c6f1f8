using System.Runtime.CompilerServices;

namespace Drovane.Run.Weapons;

// Flight.
public partial class DrovaneProjectile
{
    // Turned by more than this, the trail it draws begins anew.
    private const float StraightOn = 0.9f;

    private const float ShortestTail = 0.3f;

    private Vector2 _ownScale;
    private bool _isStretching;
    private float _snowballShare;
    private float _snowballMost;
    private SceneObject? _orbitAround;
    private float _orbitSpeed;
    private float _orbitAngle;
    private float _orbitRadius;
    private int _warps;

    [Authored("Its drawing reaches this far behind it, but never back beyond its muzzle.")] public float TailLength { get; init; }

    [Authored("Falls.")] public bool IsGravity { get; init; }

    [Authored("Tenths of a unit a second that it gains downwards each second.")] public float Gravity { get; init; } = 1f;

    /// <summary>Came back on the other side of the room in this frame.</summary>
    public bool IsWarpedLastFrame { get; private set; }

    /// <summary>Grows on its way.</summary>
    public void EnableSnowballScaling(int scalePercentage, int maxPercentage) =>
        (_snowballShare, _snowballMost) = (scalePercentage / 10000f, maxPercentage / 10000f);

    /// <summary>Circles around something and is a danger to the other side of its owner.</summary>
    /// <param name="speed">Radians a second.</param>
    public void StartOrbit(float speed, SceneObject around, float radius)
    {
        var way = UtilsMath.Unit(Position - around.Position);
        _orbitAround = around;
        _orbitSpeed = speed;
        _orbitRadius = radius;
        _orbitAngle = MathF.Atan2(way.Y, way.X);
        Position = around.Position + way * radius;
        if (DamageOnTouch is not { } touch)
            return;

        touch.TargetLayerMask = DrovaneLayerManager.HostileTargetLayerMask(OwnerCharacter);
        touch.ClearIgnoreList();
        touch.InvincibilityDuration = 0f;
    }

    /// <summary>Pushes its way towards another, by at most that many radians a second.</summary>
    public void Deflect(Vector2 way, float strength) => TurnTo(way, strength * Time.Delta);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    protected override void Movement(float seconds)
    {
        var from = Position;
        if (_orbitAround is not null)
            Circle();
        else
        {
            Steer(seconds);
            Advance(seconds);
        }
        if (!Object.ActiveInScene)
            return;

        DistanceTravelled += Vector2.Distance(from, Position);
        CalmDown();
        if (_snowballShare != 0f || _isStretching)
            ShowSize();
        Sweep(_sweepFrom ?? from, Position);
        _sweepFrom = null;
        if (Object.ActiveInScene)
            MindEdges();
    }

    /// <summary>One frame further on its way.</summary>
    protected virtual void Advance(float seconds) => base.Movement(seconds);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void TurnTo(Vector2 way, float mostRadians)
    {
        var wanted = UtilsMath.Unit(way);
        if (wanted == Vector2.Zero)
            return;

        // Straight behind it is no side to turn to.
        if ((wanted + Direction).LengthSquared() < 0.0001f)
            wanted = Vector2.UnitY;
        var angle = MathF.Atan2(UtilsMath.Cross(Direction, wanted), Vector2.Dot(Direction, wanted));
        SetDirection(UtilsMath.Rotate(Direction, Math.Clamp(angle, -mostRadians, mostRadians) * (180f / MathF.PI)));
    }

    private void ShowSize()
    {
        var size = _ownScale * (1f + MathF.Min(DistanceTravelled * _snowballShare, _snowballMost));
        _isStretching = DistanceTravelled < TailLength * size.Y;
        if (_isStretching)
            size.X *= MathF.Max(DistanceTravelled / (TailLength * size.Y), ShortestTail);
        Object.LocalScale = size;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Steer(float seconds)
    {
        if (IsGravity)
        {
            var velocity = Direction * Speed - new Vector2(0f, Gravity * seconds);
            Speed = velocity.Length();
            SetDirection(velocity);
        }
        if (_homingSpeed != 0f)
            Home(seconds);
        _ricochet?.ComeBack();
        if (_trail is not null && Vector2.Dot(Direction, _trailDirection) < StraightOn)
            EndTrail();
    }

    private void Circle()
    {
        if (_orbitAround is not { ActiveInScene: true } around)
        {
            Health?.Kill();
            return;
        }

        var (sin, cos) = MathF.SinCos(_orbitAngle);
        Position = around.Position + new Vector2(cos, sin) * _orbitRadius;
        _orbitAngle += _orbitSpeed * Time.Delta;
    }

    // Out of the room is the end, for some only the second time.
    private void MindEdges()
    {
        IsWarpedLastFrame = false;
        if (Room is not { } room)
            return;

        if (!IsDimensional)
        {
            if (room.DrovaneLevel is { LevelBoundsFromColliders: { IsEmpty: false } bounds } && !bounds.Holds(Position))
                Health?.Kill();
            return;
        }

        var edges = room.LevelBounds;
        if (edges.IsEmpty || edges.Holds(Position))
            return;

        if (_warps++ > 0)
        {
            Health?.Kill();
            return;
        }

        EndTrail();
        var at = Position;
        at.X += at.X > edges.Right ? -edges.Width : at.X < edges.Left ? edges.Width : 0f;
        at.Y += at.Y > edges.Top ? -edges.Height : at.Y < edges.Bottom ? edges.Height : 0f;
        Position = at;
        IsWarpedLastFrame = true;
    }

    private void ResetFlight()
    {
        _orbitAround = null;
        _warps = 0;
        _sweepFrom = null;
        _snowballShare = 0f;
        HomingTarget = null;
        _homingSpeed = TrackingSpeed;
        _bounceHoming = 0f;
        _wellSeconds = 0f;
        _isExplosionInhibited = _isGuidedByPerk = false;
        EndTrail();
        _ricochet?.End();
        _bouncing?.End();
        _piercing?.End();
        _frag?.End();
    }
}
