using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Effects;

namespace Drovane.Run.Weapons;

/// <summary>Shots that follow rules of their own.</summary>
public enum ProjectileKind
{
    Usual,
    Locust,
    ViciousFlock,
    Trimerang,
}

// What perks make of a shot, switched on for one flight.
public partial class DrovaneProjectile
{
    public virtual ProjectileKind Kind => ProjectileKind.Usual;

    /// <summary>What it may set on fire as a shot of the void.</summary>
    public virtual DamageOverTimeType VoidElement => DamageOverTimeType.None;

    public bool IsBouncing { get; protected set; }

    public bool IsPiercing { get; protected set; }

    public static void KillAllLiveProjectiles() { }

    /// <summary>All that fly against that fighter's side.</summary>
    public static void KillAllLiveEnemyProjectiles(DrovaneCharacter? caller) { }

    /// <summary>From one target to the next.</summary>
    public virtual void EnableBouncing(BouncingShotProperties properties) { }

    public virtual void EnablePiercing(int damageReduction, int maxReductions) { }

    /// <summary>Off the walls. With more than one entry in the list each bounce has its own.</summary>
    public virtual void EnableRicochet(RicochetProperties properties, IReadOnlyList<RicochetProperties> stacking) { }

    public virtual void EnableSuperRicochet(float homingSpeed, bool isTrackingOnEachBounce) { }

    /// <summary>Bursts where it hits a wall, at most that many times.</summary>
    public virtual void EnableFragBullets(int damageModifier, int ricochetBounces, bool isSuper, int scaleModifier) { }

    public virtual void EnableSnowballScaling(int scalePercentage, int maxPercentage) { }

    /// <summary>Turns towards its target, in radians a second.</summary>
    public virtual void EnableHoming(Character? target, float speed) { }

    /// <summary>Shots that seek one target take this one.</summary>
    public virtual void LockOn(Character? target) { }

    public virtual void EnableDevastatorTrail(DrovaneCharacter character, Vector2 from, Func<int, int> damageModifier, float seconds) { }

    public virtual void ReduceLifetime(int reductionPercentage, float minLifetime) { }

    public virtual void BounceToNext(SceneObject bouncedFrom) { }

    public virtual void Pierce() { }

    public virtual void SpawnShrapnels(SceneObject hit, int damageModifier, Vector2 direction, bool isSuper, int scaleModifier) { }

    /// <summary>Tells it whom it hit.</summary>
    public virtual void OnHitTarget(DrovaneCharacter target) { }
}
