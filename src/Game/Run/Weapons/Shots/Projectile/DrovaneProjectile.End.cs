using Drovane.Run.Effects;

namespace Drovane.Run.Weapons;

// The end of a shot, with its sounds and effects.
public partial class DrovaneProjectile
{
    private WeaponSound? _sound;
    private bool _isExplosionInhibited;

    /// <summary>Neither its end nor an explosion is seen.</summary>
    public void InhibitDeathAndExplosion()
    {
        if (Health is not null)
            Health.InhibitDeathEffect = true;
        _isExplosionInhibited = true;
    }

    /// <summary>Nothing comes of its end.</summary>
    public void InhibitExplosionAndSubprojectiles()
    {
        _isExplosionInhibited = true;
        Get<SpawnProjectilesOnDeath>()?.SetEnabled(false);
    }

    /// <summary>Is gone, quietly.</summary>
    public void Vanish()
    {
        InhibitDeathAndExplosion();
        InhibitExplosionAndSubprojectiles();
        Health?.Kill();
    }

    private void OnDeath()
    {
        EndTrail();
        _sound?.PlayProjectileDeath(Position);
        OwnerCharacter.OrNull()?.OnProjectileDeath(this);
        if (ExplosionDamage is not null && !_isExplosionInhibited)
            S.PoolManager?.GetPool(ExplosionDamage.Name)?.Spawn(this, static (o, shot) => shot.SetUpExplosion(o));
    }

    private void SetUpExplosion(SceneObject o)
    {
        o.Position = Position;
        o.LocalScale = new(AreaRadius);
        o.Palette = Object.Palette ?? o.Palette;
        o.Dye = Object.Dye;
        if (o.Get<ExplosionDamage>() is not { } explosion)
            return;

        var met = DamageOnTouch?.CurrentCollidingGameObject;
        explosion.Damage = met is { Tag: "Decoy" } || met?.Get<MagicBubble>() is not null ? 0 : AreaDamage;
        explosion.OwnerProjectile = this;
    }
}
