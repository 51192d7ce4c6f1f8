namespace Drovane.Run.Weapons;

// What animators are told of it. Names that an animator doesn't know are ignored.
public partial class Weapon
{
    [Authored("Animators that are told, besides its owner's.")] public List<Animator> Animators { get; init; } = [];

    [Authored("True while it is held.")] public string EquippedAnimationParameter { get; init; } = "";

    [Authored("True while it does nothing.")] public string IdleAnimationParameter { get; init; } = "";

    [Authored("True when it starts to work.")] public string StartAnimationParameter { get; init; } = "";

    [Authored("True between the trigger and the first use.")] public string DelayBeforeUseAnimationParameter { get; init; } = "";

    [Authored("True for a moment with each use.")] public string SingleUseAnimationParameter { get; init; } = "";

    [Authored("True from the first use to the last.")] public string UseAnimationParameter { get; init; } = "";

    [Authored("True between two uses.")] public string DelayBetweenUsesAnimationParameter { get; init; } = "";

    [Authored("True when it stops.")] public string StopAnimationParameter { get; init; } = "";

    [Authored("True when loading begins.")] public string ReloadStartAnimationParameter { get; init; } = "";

    [Authored("True while it is loaded.")] public string ReloadAnimationParameter { get; init; } = "";

    [Authored("True when it is loaded.")] public string ReloadStopAnimationParameter { get; init; } = "";

    [Authored("The degrees by which it is turned.")] public string WeaponAngleAnimationParameter { get; init; } = "";

    [Authored("The degrees above the way its owner faces.")] public string WeaponAngleRelativeAnimationParameter { get; init; } = "";

    private void OnStateChanged(WeaponStates from, WeaponStates to)
    {
        Tell(ParameterOf(from), 0f);
        Tell(ParameterOf(to), 1f);
        Tell(UseAnimationParameter, to is WeaponStates.WeaponUse or WeaponStates.WeaponDelayBetweenUses ? 1f : 0f);
    }

    private void ShowAngles()
    {
        if (_aim is null)
            return;

        Tell(WeaponAngleAnimationParameter, _aim.CurrentAngle);
        Tell(WeaponAngleRelativeAnimationParameter, _aim.CurrentAngleRelative);
    }

    private string ParameterOf(WeaponStates state) => state switch
    {
        WeaponStates.WeaponIdle => IdleAnimationParameter,
        WeaponStates.WeaponStart => StartAnimationParameter,
        WeaponStates.WeaponDelayBeforeUse => DelayBeforeUseAnimationParameter,
        WeaponStates.WeaponUse => SingleUseAnimationParameter,
        WeaponStates.WeaponDelayBetweenUses => DelayBetweenUsesAnimationParameter,
        WeaponStates.WeaponStop => StopAnimationParameter,
        WeaponStates.WeaponReloadStart => ReloadStartAnimationParameter,
        WeaponStates.WeaponReload => ReloadAnimationParameter,
        WeaponStates.WeaponReloadStop => ReloadStopAnimationParameter,
        _ => "",
    };

    private void Tell(string parameter, float value)
    {
        if (parameter.Length == 0)
            return;

        Owner?.Animator?.SetFloat(parameter, value);
        foreach (var animator in Animators)
            animator.SetFloat(parameter, value);
    }
}
