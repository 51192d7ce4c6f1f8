using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Lets a fighter's drawing point where its weapon points, or at whom it has in mind.</summary>
public class CharacterAimingAnimation : CharacterAbility
{
    private const string Layer = "Aiming";

    private CharacterHandleWeapon? _hands;
    private int _layer = -1;

    [Authored("Told from 0, straight down, to 1, straight up.")] public string AimingParameterName { get; init; } = "WeaponAimPosition";

    [Authored("Turns to whom its brain has in mind.")] public bool AiFaceTarget { get; init; } = true;

    [Authored("0 to 1 is the whole circle instead.")] public bool Aim360 { get; init; }

    [Authored("1 is 0.")] public bool RevertParameter { get; init; }

    [Authored("Begins on the other side of the circle.")] public bool MirrorParameter { get; init; }

    [Authored("Counts from what the weapon hangs on.")] public bool AngleRelativeToParent { get; init; }

    [Authored("Does not aim while its brain has nobody in mind.")] public bool AimOnlyWithBrainTarget { get; init; } = true;

    [Authored("Always points at the hero.")] public bool AimPlayerAllTheTime { get; init; }

    [Authored("Always points at whom its brain has in mind.")] public bool AimBrainTargetAllTheTime { get; init; }

    protected override void Initialization()
    {
        _hands = Character.FindAbility<CharacterHandleWeapon>();
        _layer = Animator?.Layer(Layer) ?? -1;
    }

    protected internal override void LateProcessAbility()
    {
        if (AiFaceTarget && Character.Brain?.Target.OrNull() is { } target)
            Character.Face(Position.X <= target.Position.X ? Facing.Right : Facing.Left);
    }

    protected internal override void UpdateAnimator()
    {
        if (Animator is not { } animator)
            return;

        var aim = _hands?.CurrentWeapon?.Get<WeaponAim>();
        if (_layer >= 0 && (AimOnlyWithBrainTarget || AimPlayerAllTheTime || AimBrainTargetAllTheTime))
            animator.SetWeight(_layer, IsAiming() ? 1f : 0f);
        if (aim is null && !AimPlayerAllTheTime && !AimBrainTargetAllTheTime)
            return;

        var value = FindValue(aim);
        if (RevertParameter)
            value = 1f - value;
        if (MirrorParameter)
            value = (value + 0.5f) % 1f;
        animator.SetFloat(AimingParameterName, Math.Clamp(value, 0.01f, 0.99f));
    }

    // Heroes aim by themselves: the arena's opponent has a mind for its legs alone.
    private bool IsAiming() => Condition.Current != CharacterCondition.Dead && Character.Health is not { CurrentHealth: < 1 }
        && (Character is DrovaneCharacter { IsHero: true } || Character.Brain is not { } brain || brain.Target.Exists());

    private float FindValue(WeaponAim? aim)
    {
        if (AimPlayerAllTheTime)
            return PointAt(DrovaneLevelManager.Player?.Object);
        if (aim is null || AimBrainTargetAllTheTime)
            return PointAt(Character.Brain?.Target.OrNull());
        if (Aim360)
            return Wrap((AngleRelativeToParent ? aim.CurrentAngleRelativeToParent : aim.CurrentAngle) + 90f);

        return ((AngleRelativeToParent ? aim.CurrentAngleRelativeToParentRelative : aim.CurrentAngleRelative) + 90f) / 180f;
    }

    private float PointAt(SceneObject? target)
    {
        if (target is null)
            return 0f;

        var way = target.Position - Position;
        return Wrap(MathF.Atan2(way.Y, way.X) * (180f / MathF.PI) + 90f);
    }

    // A whole circle begins again where it ends.
    private float Wrap(float degrees) => degrees / 360f + (Aim360 && degrees < 0f ? 1f : 0f);
}
