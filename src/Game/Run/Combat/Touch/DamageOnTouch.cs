using Drovane.Kit;

namespace Drovane.Run.Combat;

/// <summary>Hurts whoever touches its area.</summary>
public partial class DamageOnTouch : Component
{
    private const int EffectPoolSize = 10;

    // A late hero lands thousands of hits a second, and nobody could tell more of them apart.
    private const int MostEffectsAtOnce = 80;

    private readonly List<SceneObject> _ignored = [];
    private Health? _health;
    private double _harmlessUntil;

    [Authored("Whom it hurts.")] public LayerMask TargetLayerMask { get; set; }

    [Authored("Damage of a touch.")] public int DamageCaused { get; set; } = 10;

    [Authored("Seconds in which nothing else hurts the victim.")] public float InvincibilityDuration { get; set; } = 0.5f;

    [Authored("Damage it takes from every touch.")] public int DamageTakenEveryTime { get; set; }

    [Authored("More damage it takes when it hurt somebody.")] public int DamageTakenDamageable { get; set; }

    [Authored("More damage it takes from what has no health.")] public int DamageTakenNonDamageable { get; set; }

    [Authored("Seconds in which nothing else hurts itself.")] public float DamageTakenInvincibilityDuration { get; init; } = 0.5f;

    [Authored("For how long a hit stops the room.")] public float FreezeFramesOnHitDuration { get; init; }

    [Authored("Appears with each hit.")] public SceneObject? EffectOnHitPrefab { get; init; }

    /// <summary>Whose area it is: who fired the shot, whose body it is.</summary>
    public SceneObject? Owner { get; set; }

    /// <summary>Whom it touches just now.</summary>
    public SceneObject? CurrentCollidingGameObject { get; private set; }

    public void IgnoreGameObject(SceneObject? o)
    {
        if (o is null)
            return;

        Ignore(o);
        if (o.Parent?.GetAbove<Health>() is { } health)
            Ignore(health.Object);
    }

    public void StopIgnoringObject(SceneObject? o)
    {
        if (o is null || !_ignored.Remove(o))
            return;

        if (o.Parent?.GetAbove<Health>() is { } health)
            _ignored.Remove(health.Object);
    }

    public void ClearIgnoreList() => _ignored.Clear();

    /// <summary>Hurts nobody for that long.</summary>
    public void HoldBack(float seconds) => _harmlessUntil = Time.Now + seconds;

    public bool IsInTargetLayerMask(SceneObject o) => TargetLayerMask.Has(o.Layer);

    /// <summary>Deals with one touch.</summary>
    public virtual void Colliding(Collider collider)
    {
        var o = collider.Object;
        if (!Enabled || !Object.ActiveInScene || Time.Now < _harmlessUntil || !IsInTargetLayerMask(o) || _ignored.Contains(o))
            return;

        CurrentCollidingGameObject = o;
        if (!FindHealth(o, out var health))
            return;

        if (health is null)
            OnCollideWithNonDamageable(o);
        else if (health.CurrentHealth >= 1)
            OnCollideWithDamageable(health);
    }

    public virtual void SelfDamage(int damage)
    {
        _health?.Damage(damage, Object, invincibilitySeconds: DamageTakenInvincibilityDuration);
        TakeKnockback();
    }

    protected override void OnCreated()
    {
        _health = Get<Health>();
        PrepareKnockback();
        if (EffectOnHitPrefab is null || S.PoolManager is not { } pools)
            return;

        pools.CreatePoolIfNotExists(EffectOnHitPrefab, EffectPoolSize, allowGrow: true);
        pools.GetPool(EffectOnHitPrefab.Name)?.Most = MostEffectsAtOnce;
    }

    protected override void OnTouchBegin(Collider other) => Colliding(other);

    protected override void OnTouchStay(Collider other) => Colliding(other);

    protected virtual void OnCollideWithDamageable(Health health)
    {
        GiveKnockback(health);
        if (FreezeFramesOnHitDuration > 0f)
            Bus.Raise(new FreezeFrame(FreezeFramesOnHitDuration));
        if (EffectOnHitPrefab is not null)
            S.PoolManager?.GetPool(EffectOnHitPrefab.Name)?.Spawn(Object, static (effect, o) =>
            {
                (effect.Position, effect.LocalScale) = (o.Position, new(MathF.Abs(o.LocalScale.Y)));
                (effect.Palette, effect.Dye) = (o.Palette, o.Dye);
            });
        ApplyDamageToDamageable(health);
    }

    protected virtual void ApplyDamageToDamageable(Health health)
    {
        health.Damage(DamageCaused, Object, InvincibilityDuration, InvincibilityDuration);
        if (DamageCaused >= 1 || !health.DontBreakBreakables)
            SelfDamage(DamageTakenEveryTime + DamageTakenDamageable);
    }

    protected virtual void OnCollideWithNonDamageable(SceneObject o)
    {
        if (o.Tag == "DamageableObstacle")
            o.Get<ILevelObjectDamageable>()?.Damage(DamageCaused, Object, InvincibilityDuration, InvincibilityDuration);
        SelfDamage(DamageTakenEveryTime + DamageTakenNonDamageable);
    }

    /// <summary>Belongs to a thing of the room rather than to a fighter.</summary>
    protected static bool IsObstacle(SceneObject o) => DrovaneLevelManager.Instance is { } room && room.ObstaclesLayerMask.Has(o.Layer);

    private void Ignore(SceneObject o)
    {
        if (!_ignored.Contains(o))
            _ignored.Add(o);
    }

    // False when it belongs to somebody who is never hurt. Walls have no health, and nor does what they stand on.
    private bool FindHealth(SceneObject o, out Health? health)
    {
        health = o.Get<Health>();
        if (health is not null || IsObstacle(o))
            return true;

        if (o.Get<Pawns.CharacterMultibodyPart>() is { } part)
        {
            health = part.HeadHealthComponent;
            if (health is null)
            {
                health = o.GetAbove<Health>();
                return true;
            }
        }
        else
            health = o.GetAbove<Health>();
        return health is null || !_ignored.Contains(health.Object);
    }
}
