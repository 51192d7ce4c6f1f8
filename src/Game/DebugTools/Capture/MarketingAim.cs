/*
 * Steers the hero's weapon from outside in every update. The base class finds the weapon's aim and
 * stops automatic aiming, and its subclasses only supply the direction.
 */
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.DebugTools;

/// <summary>Takes the aim out of the hero's hands, for filming.</summary>
public abstract class MarketingAim : Component
{
    private WeaponAim? _aim;

    protected abstract Vector2 DirectionFor(DrovaneCharacter hero);

    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Player is not { } hero)
            return;

        // The search is repeated until an aim is found, and again once the held one no longer
        // exists.
        if (!_aim.Exists())
        {
            _aim = hero.FindAbility<CharacterHandleWeapon>()?.CurrentWeapon?.Get<WeaponAim>();
            hero.FindAbility<CharacterAutoAimShoot>()?.DoNotAim = _aim is not null;
        }

        _aim?.SetCurrentAim(DirectionFor(hero));
    }
}

public sealed class MarketingAimFixedAngle : MarketingAim
{
    [Authored("Degrees, counter-clockwise from where the hero looks.")] public float AimAngle { get; init; }

    [Authored("The hero never turns round.")] public bool DisableCharacterFlip { get; init; } = true;

    protected override Vector2 DirectionFor(DrovaneCharacter hero)
    {
        // This can only take the right to flip away; it never gives it back.
        hero.CanFlip &= !DisableCharacterFlip;
        // The angle is added, not mirrored: 30 degrees points to 30 when he faces right and to 210
        // when he faces left.
        return Vector2.Transform(hero.IsFacingRight ? Vector2.UnitX : -Vector2.UnitX,
            Matrix3x2.CreateRotation(float.DegreesToRadians(AimAngle)));
    }
}

public sealed class MarketingAimFollowsMouse : MarketingAim
{
    protected override Vector2 DirectionFor(DrovaneCharacter hero) => (Camera.Main?.ToWorld(Input.Pointer) ?? default) - hero.Position;
}
