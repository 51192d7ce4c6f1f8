using Drovane.Data;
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

// What perks make of a shot, switched on for one flight and made when first needed.
public partial class DrovaneProjectile
{
    private static readonly ConfigValue<int> ShrapnelMaxLiveProjectiles = new("ShrapnelMaxLiveProjectiles", 1500);

    private BouncingShot? _bouncing;
    private PiercingShot? _piercing;
    private Ricochet? _ricochet;
    private FragBullets? _frag;
    private ProjectileLinkBeam? _trail;
    private Vector2 _trailDirection;
    private Func<int, int>? _trailDamage;
    private float _trailSeconds;

    public virtual ProjectileKind Kind => ProjectileKind.Usual;

    /// <summary>What it may set on fire as a shot of the void.</summary>
    public virtual DamageOverTimeType VoidElement => DamageOverTimeType.None;

    public bool IsBouncing => _bouncing is { IsOn: true };

    public bool IsPiercing => _piercing is { IsOn: true };

    private static bool IsRoomForSplinters => LiveProjectiles.Count <= ShrapnelMaxLiveProjectiles.Value;

    /// <summary>From one target to the next.</summary>
    public void EnableBouncing(BouncingShotProperties properties) => (_bouncing ??= new BouncingShot(this)).Begin(properties);

    public void EnablePiercing(int damageReduction, int maxReductions) =>
        (_piercing ??= new PiercingShot(this)).Begin(damageReduction, maxReductions);

    /// <summary>Off the walls. Of two or more kinds in the list all bounces count.</summary>
    public void EnableRicochet(RicochetProperties properties, IReadOnlyList<RicochetProperties> stacking) =>
        (_ricochet ??= new Ricochet(this)).Begin(properties, stacking);

    public void EnableSuperRicochet(float homingSpeed, bool isTrackingOnEachBounce) =>
        _ricochet?.SetSuper(homingSpeed, isTrackingOnEachBounce);

    /// <summary>Bursts where it hits a wall, at most that many times.</summary>
    public void EnableFragBullets(int damageModifier, int ricochetBounces, bool isSuper, int scaleModifier) =>
        (_frag ??= new FragBullets(this)).Begin(damageModifier, ricochetBounces, isSuper, scaleModifier);

    public void BounceToNext(SceneObject bouncedFrom) => _bouncing?.BounceToNext(bouncedFrom);

    public void Pierce() => _piercing?.Pierce();

    /// <summary>Draws a line behind it that hurts.</summary>
    public void EnableDevastatorTrail(DrovaneCharacter character, Vector2 from, Func<int, int> damageModifier, float seconds)
    {
        _trail = (Weapon as PlayerWeapon)?.SpawnDevastatorLinkBeam(character, Object, from, damageModifier, seconds);
        _trailDirection = Direction;
        _trailDamage = damageModifier;
        _trailSeconds = seconds;
    }

    /// <summary>After a bounce its trail goes on in another line.</summary>
    internal void ContinueTrail()
    {
        if (_trail is null || OwnerCharacter is null || _trailDamage is null)
            return;

        EndTrail();
        EnableDevastatorTrail(OwnerCharacter, Position, _trailDamage, _trailSeconds);
    }

    /// <summary>Two splinters to the sides of a direction. The one it hit is spared.</summary>
    public void SpawnShrapnels(SceneObject hit, int damageModifier, Vector2 direction, bool isSuper, int scaleModifier)
    {
        if (!IsRoomForSplinters)
            return;

        for (var side = -1; side <= 1; side += 2)
        {
            if (S.PoolManager?.GetPool(ShrapnelPool)?.Take() is not { } o || o.Get<DrovaneProjectile>() is not { } splinter)
                return;

            o.Position = Position;
            splinter.SetOwner(Weapon.OrNull()?.Owner?.Object ?? Owner);
            splinter.IsSpecial = splinter.IsProjectileBasedDamage = splinter.IsShrapnel = true;
            (splinter.IsSuperShrapnel, splinter.SuperShrapnelProjectileScaleModifier) = (isSuper, scaleModifier);
            splinter.ProjectileDamageModifier = damageModifier;
            splinter.DamageOnTouch?.IgnoreGameObject(hit);
            o.Active = true;
            splinter.SetDirection(UtilsMath.Rotate(direction, side * (45 + Rng.Range(0, 15))));
        }
    }

    /// <summary>Weaker by a reduction. False when too little is left to fly on.</summary>
    internal bool Weaken(int reduction)
    {
        ProjectileDamageModifier = (int)((ProjectileDamageModifier + 10000L) * (reduction + 10000L) / 10000L) - 10000;
        return ProjectileDamageModifier > DeathModifierThreshold;
    }

    private void EndTrail()
    {
        // A trail whose time ran out may be another shot's by now.
        if (_trail?.Node1 == Object)
            _trail.AnchorOtherEnd(Position);
        _trail = null;
    }
}
