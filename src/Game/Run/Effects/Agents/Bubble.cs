using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Drifts, bounces off walls and swallows hostile shots. Its touch hurts like a shot of its owner.</summary>
public abstract class Bubble : Component
{
    private const float LiftByPlatforms = 0.15f;

    private CircleCollider? _body;
    private float _left;

    [Authored("Tenths of a unit a second.")] public float Speed { get; init; } = 50f;

    [Authored("Appears when it bursts.")] public string DeathEffect { get; init; } = "";

    [Authored("Sounds when it is blown.")] public string SpawnSfx { get; init; } = "";

    [Authored("Sounds when it bursts.")] public string DeathSfx { get; init; } = "";

    public float BubbleRadius => (_body ??= Require<CircleCollider>()).Radius * Object.LocalScale.X;

    protected DrovaneCharacter? Owner { get; private set; }

    /// <summary>Units a second.</summary>
    protected Vector2 Velocity { get; set; }

    protected int HitsLeft { get; set; }

    protected static LayerMask Obstacles =>
        DrovaneLevelManager.Instance?.ObstaclesLayerMask ?? DrovaneLayerManager.ObstaclesNotOneWayLayerMask;

    public void DestroyBubble(bool withEffects)
    {
        if (withEffects && Object.Active)
        {
            Audio.PlayAt(DeathSfx, Position);
            RunPools.Spawn(DeathEffect, Position);
        }
        Object.Active = false;
    }

    protected void Blow(DrovaneCharacter owner, Vector2 direction, int hits, float seconds)
    {
        Owner = owner;
        Velocity = direction * (Speed / 10f);
        HitsLeft = hits;
        _left = seconds;
        Sides.Join(Object, owner);
        Sides.ColourEither(Object, owner);
        Get<DrovaneInstigator>()?.Character = owner;
        if (Get<DrovaneDamageOnTouch>() is { } touch)
            (touch.Owner, touch.TargetLayerMask) = (owner.Object,
                DrovaneLayerManager.MakeOwnerRelative(DrovaneLayerManager.EnemiesLayerMask, owner));
        Audio.PlayAt(SpawnSfx, Position);
    }

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left <= 0f)
            DestroyBubble(withEffects: true);
        else if (Physics.Cast(Position, Velocity, Velocity.Length() * seconds, BubbleRadius, Obstacles, out var wall)
            && Vector2.Dot(Velocity, wall.Normal) < 0f)
            Bounce(wall);
        else
            Position += Velocity * seconds;
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (Object.Active && Sides.IsHostileShot(other, Owner))
            Meet(other);
    }

    protected abstract void Meet(Collider shot);

    protected void CountHit()
    {
        if (--HitsLeft <= 0)
            DestroyBubble(withEffects: true);
    }

    private void Bounce(in Hit wall)
    {
        var way = Vector2.Reflect(UtilsMath.Unit(Velocity), wall.Normal);
        // Or a rising platform would catch up with it again at once.
        if (wall.Collider.Object.Layer == DrovaneLayerManager.MovingPlatformsLayer)
        {
            Position += Vector2.UnitY * ((1f - way.Y) * LiftByPlatforms);
            way = UtilsMath.Unit(way + (wall.Normal - way) * LiftByPlatforms);
        }
        Velocity = way * Velocity.Length();
    }
}
