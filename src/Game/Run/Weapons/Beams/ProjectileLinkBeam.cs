using Drovane.Run.Arena;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>
/// A band that hurts, between two things or between a place and a thing. It is one unit long as authored, and ends with them.
/// </summary>
[Order(300)]
public class ProjectileLinkBeam : Component
{
    /// <summary>Perks can't make a beam hurt more often.</summary>
    protected const float ShortestTick = 0.1f;

    private const float ShortestLength = 0.01f;

    private End _from;
    private End _to;
    private bool _staysWithoutEnd;

    [Authored("Its first hit ends both things that it joins.")] public bool DestroyOnHit { get; init; } = true;

    public SceneObject? Node0 => _from.Node;

    public SceneObject? Node1 => _to.Node;

    /// <summary>Seconds left; 0 lasts as long as its ends.</summary>
    public float LifeTime { get; set; }

    protected DrovaneDamageOnTouch Touch { get; private set; } = null!;

    protected Health? TargetHealth => _to.Health;

    protected float Length { get; private set; }

    public void Initialize(DrovaneCharacter? character, SceneObject node0, SceneObject node1, Func<int, int>? damageModifier,
        float lifeTime)
    {
        (_from, _to) = (End.Of(node0), End.Of(node1));
        (_staysWithoutEnd, LifeTime) = (false, lifeTime);
        InternalInitialize(character, damageModifier);
    }

    /// <summary>Begins at a place and follows a shot. It stays where that ends.</summary>
    public void InitializeAnchored(DrovaneCharacter character, Vector2 anchor, SceneObject shot, Func<int, int> damageModifier,
        float lifeTime)
    {
        (_from, _to) = (End.At(anchor), End.Of(shot));
        (_staysWithoutEnd, LifeTime) = (true, lifeTime);
        InternalInitialize(character, damageModifier);
    }

    /// <summary>An anchored beam follows no further.</summary>
    public void AnchorOtherEnd(Vector2 anchor)
    {
        if (_staysWithoutEnd && _to.Node is not null)
            _to = End.At(anchor);
    }

    protected override void OnCreated()
    {
        Touch = Require<DrovaneDamageOnTouch>();
        Touch.OnCollideWithHealth += OnCollideWithHealth;
    }

    protected virtual void InternalInitialize(DrovaneCharacter? character, Func<int, int>? damageModifier)
    {
        var instigator = Require<DrovaneInstigator>();
        (instigator.Character, instigator.DamageModifier) = (character, damageModifier);
        Touch.ClearIgnoreList();
        Touch.DamageCaused = character?.ProjectileBaseDamage ?? Touch.DamageCaused;
        Touch.TargetLayerMask = DrovaneLayerManager.HostileTargetLayerMask(character);
        Object.Layer = DrovaneLayerManager.OwnProjectileLayer(character);
        Object.Palette = character?.ElementPalette ?? Object.Palette;
        PvpEnemyRecolor.Apply(Object, character is { IsHostileToPlayer: true });
        SetPositionAndRotation();
    }

    protected override void OnLateUpdate(float seconds)
    {
        // A shot that left on one side is at the other by now: the beam keeps the end it had.
        if (_to.IsGone)
            AnchorOtherEnd(_to.IsWarped ? Position + Object.Right * (Length / 2f) : _to.Position);

        var isOver = LifeTime > 0f && (LifeTime -= seconds) <= 0f;
        if (isOver || _from.IsGone || _to.IsGone || DrovaneLevelManager.Instance is { IsAllEnemiesKilled: true })
            Object.Active = false;
        else
            SetPositionAndRotation();
    }

    protected virtual void SetPositionAndRotation()
    {
        var way = _to.Position - _from.Position;
        Length = way.Length();
        (Position, Rotation) = (_from.Position + way / 2f, UtilsMath.DegreesOf(way));
        Object.LocalScale = new(MathF.Max(Length, ShortestLength), 1f);
    }

    private void OnCollideWithHealth(Health health)
    {
        if (!DestroyOnHit)
            return;

        _from.Health?.Kill();
        _to.Health?.Kill();
    }

    private readonly record struct End(SceneObject? Node, Health? Health, DrovaneProjectile? Shot, Vector2 Anchor)
    {
        public Vector2 Position => Node?.Position ?? Anchor;

        public bool IsWarped => Shot is { IsWarpedLastFrame: true };

        public bool IsGone => Node is not null && (!Node.ActiveInScene || Health is { CurrentHealth: < 1 } || IsWarped);

        public static End Of(SceneObject node) => new(node, node.Get<Health>(), node.Get<DrovaneProjectile>(), default);

        public static End At(Vector2 anchor) => new(null, null, null, anchor);
    }
}
