using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Whoever walks into a harpoon's line gets a line too.</summary>
public sealed class HarpoonSplitBeamOnTouch : Component
{
    private DrovaneCharacter? _hero;

    public void Initialize(DrovaneCharacter? hero)
    {
        _hero = hero;
        Object.Layer = DrovaneLayerManager.OwnProjectileLayer(hero);
    }

    // Only fighters themselves: the segments of a snake would each get a line.
    protected override void OnTouchBegin(Collider other)
    {
        if (_hero.Exists() && DrovaneLayerManager.HostileTargetLayerMask(_hero).Has(other.Object.Layer)
            && other.Object.Get<Health>() is { CurrentHealth: > 0 })
            ProjectileHarpoonBeam.Tie(_hero, other.Object);
    }
}
