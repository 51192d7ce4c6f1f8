using System.Runtime.CompilerServices;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

// Hits on fighters, walls and things.
public partial class DrovaneProjectile
{
    private const int MaxBouncesPerFrame = 3;

    // Shots that begin beside a muzzle stay this far off the ground.
    private const float Clearance = 0.03f;

    private static readonly LayerMask Fighters = DrovaneLayerManager.EnemiesLayerMask | DrovaneLayerManager.PlayerCompositeLayerMask;

    // Only sweeps use it, and none begins within another.
    private static readonly Hit[] Found = Scratch.Array<Hit>(16);

    private readonly List<Collider> _touched = new(4);
    private Collider? _body;
    private float _radius;
    private Vector2? _sweepFrom;

    /// <summary>Where it met what it touches just now.</summary>
    internal Hit Meeting { get; private set; }

    internal float Width => 2f * _radius * MathF.Abs(Object.LocalScale.Y);

    // What hurts again and again just touches.
    private bool IsSwept => DamageOnTouch is { DamageCausedTickInterval: 0f };

    /// <summary>Its first look begins there, as if it had come from there.</summary>
    public void SweepFrom(Vector2 from) => _sweepFrom = from;

    /// <summary>Begins beside a muzzle, but no farther than there is room: rows of shots would dig into the floor.</summary>
    internal void StartBeside(Vector2 muzzle)
    {
        var way = Position - muzzle;
        if (Physics.Cast(muzzle, way, way.Length() + Clearance, Width / 2f, DrovaneLayerManager.ObstaclesLayerMask, out var hit))
            Position = muzzle + UtilsMath.Unit(way) * MathF.Max(0f, hit.Distance - Clearance);
    }

    private void MeasureBody()
    {
        _body = Get<Collider>();
        _radius = _body switch
        {
            CircleCollider circle => circle.Radius,
            BoxCollider box => MathF.Min(box.Size.X, box.Size.Y) / 2f,
            _ => 0f,
        };
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Sweep(Vector2 from, Vector2 to)
    {
        if (DamageOnTouch is not { } touch || !IsSwept)
            return;

        var swallowed = OwnerCharacter is { IsShieldingShot: true }
            ? LayerMask.OfLayer(DrovaneLayerManager.HostileProjectileLayer(OwnerCharacter))
            : LayerMask.None;
        for (var bounces = 0; bounces < MaxBouncesPerFrame; bounces++)
        {
            var way = to - from;
            var count = Physics.CastAll(from, way, way.Length(), Width / 2f, touch.TargetLayerMask | swallowed, Found);
            if ((count == 0 && _touched.Count == 0) || !MeetAll(touch, count, swallowed, ref from, ref to))
                return;
        }
    }

    // True when it bounced and has some way left in this frame.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool MeetAll(DrovaneDamageOnTouch touch, int count, LayerMask swallowed, ref Vector2 from, ref Vector2 to)
    {
        for (var i = 0; i < count; i++)
        {
            Meeting = Found[i];
            var other = Meeting.Collider;
            if (swallowed.Has(other.Object.Layer))
            {
                other.Get<DrovaneProjectile>()?.Vanish();
                continue;
            }
            if (_touched.Contains(other))
                continue;

            // Whatever comes of it is seen where they met.
            Position = Meeting.Centre;
            if (_ricochet is { IsOn: true } ricochet && Room is { } room && room.ObstaclesLayerMask.Has(other.Object.Layer))
            {
                if (ricochet.IsComingBack)
                    continue;

                return ricochet.Bounce(touch, ref from, ref to);
            }

            var direction = Direction;
            _touched.Add(other);
            Physics.Tell(Object, other, begins: true);
            if (!Object.ActiveInScene || Direction != direction)
                return false;
        }

        Position = to;
        for (var i = _touched.Count - 1; i >= 0 && i < _touched.Count; i--)
            if (!IsFound(_touched[i], count))
            {
                var left = _touched[i];
                _touched.RemoveAt(i);
                Physics.Tell(Object, left, begins: false);
            }
        return false;
    }

    private static bool IsFound(Collider collider, int count)
    {
        for (var i = 0; i < count; i++)
            if (Found[i].Collider == collider)
                return true;

        return false;
    }
}
