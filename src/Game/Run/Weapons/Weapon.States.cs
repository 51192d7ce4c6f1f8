using Drovane.Kit;

namespace Drovane.Run.Weapons;

public enum WeaponStates
{
    WeaponIdle = 0,
    WeaponStart = 1,
    WeaponDelayBeforeUse = 2,
    WeaponUse = 3,
    WeaponDelayBetweenUses = 4,
    WeaponStop = 5,
    WeaponReloadNeeded = 6,
    WeaponReloadStart = 7,
    WeaponReload = 8,
    WeaponReloadStop = 9,
    WeaponInterrupted = 10,
}

// What it is doing just now.
public partial class Weapon
{
    public StateMachine<WeaponStates> WeaponState { get; } = new();

    /// <summary>Lets go of whatever it was doing.</summary>
    public virtual void Interrupt() => WeaponState.Change(WeaponStates.WeaponInterrupted);
}
