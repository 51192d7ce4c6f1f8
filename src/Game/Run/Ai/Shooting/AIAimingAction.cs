using Drovane.Kit;
using Drovane.Run.Weapons;

namespace Drovane.Run.Ai;

/// <summary>Has to do with the weapon in its fighter's hands.</summary>
public abstract class AIAimingAction : AIAction
{
    private Weapon? _known;
    private WeaponAim? _aim;

    protected CharacterHandleWeapon? Hands { get; private set; }

    protected Weapon? Weapon => Hands?.CurrentWeapon.OrNull();

    protected bool IsWeaponInUse => Weapon is { WeaponState.Current: WeaponStates.WeaponUse };

    /// <summary>Null for a weapon that can't be aimed.</summary>
    protected WeaponAim? Aim
    {
        get
        {
            if (_known != Weapon)
                (_known, _aim) = (Weapon, Weapon?.Get<WeaponAim>());
            return _aim;
        }
    }

    protected Vector2 StraightAhead => new(Character.IsFacingRight ? 1f : -1f, 0f);

    protected override void Initialization() => Hands = Character.FindAbility<CharacterHandleWeapon>();

    protected void Face(SceneObject target) => Character.Face(Position.X > target.Position.X ? Facing.Left : Facing.Right);

    /// <summary>The middle of its body: nobody shoots at feet.</summary>
    protected static Vector2 MiddleOf(SceneObject target) => target.Get<Collider>()?.Bounds.Center ?? target.Position;

    /// <summary>The hero, while a cloak hides it from this side or a decoy draws all eyes.</summary>
    protected bool IsHiddenHero(SceneObject target) =>
        DrovaneLevelManager.Player is { } hero && (target == hero.Object || target.IsBelow(hero.Object))
            && hero.ShouldDetectionBeIgnoredBy(Object);
}
