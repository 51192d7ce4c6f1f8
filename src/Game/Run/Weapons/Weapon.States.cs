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

public enum TriggerModes
{
    SemiAuto = 0,
    Auto = 1,
}

// The states of a weapon in use. One step a frame, after everything has moved.
public partial class Weapon
{
    private float _left;
    private bool _isTriggerReleased;

    [Authored("Goes on firing while the trigger is held.")] public TriggerModes TriggerMode { get; init; } = TriggerModes.Auto;

    [Authored("Seconds from the trigger to the first use.")] public float DelayBeforeUse { get; set; }

    [Authored("Letting the trigger go in that time stops it.")] public bool DelayBeforeUseReleaseInterruption { get; init; } = true;

    [Authored("Seconds between two uses.")] public float TimeBetweenUses { get; set; } = 1f;

    [Authored("Letting the trigger go in that time ends the wait; it may fire again at once.")]
    public bool TimeBetweenUsesReleaseInterruption { get; init; } = true;

    [Authored("Others can stop it in the middle of its work.")] public bool Interruptable { get; init; }

    public StateMachine<WeaponStates> WeaponState { get; } = new();

    /// <summary>The trigger is pressed. May be called every frame.</summary>
    public virtual void WeaponInputStart()
    {
        if (_isReloading)
            return;

        _isTriggerReleased = false;
        if (WeaponState.Current == WeaponStates.WeaponIdle)
            TurnWeaponOn();
    }

    /// <summary>The trigger is let go: it does not fire again by itself.</summary>
    public virtual void WeaponInputStop()
    {
        if (!_isReloading)
            _isTriggerReleased = true;
    }

    public virtual void TurnWeaponOff()
    {
        if (WeaponState.Current is WeaponStates.WeaponIdle or WeaponStates.WeaponStop)
            return;

        _isTriggerReleased = true;
        Sound(WeaponStopSfx);
        LetOwnerGo();
        if (!_isReloading)
            WeaponState.Change(WeaponStates.WeaponStop);
    }

    /// <summary>Lets go of whatever it was doing, if it may be stopped.</summary>
    public virtual void Interrupt()
    {
        if (Interruptable)
            WeaponState.Change(WeaponStates.WeaponInterrupted);
    }

    protected virtual void TurnWeaponOn()
    {
        Sound(WeaponStartSfx);
        WeaponState.Change(WeaponStates.WeaponStart);
        SlowDownOwner(ModifyMovementWhileAttacking, MovementMultiplier);
        HoldOwner();
    }

    protected virtual void ProcessWeaponState(float seconds)
    {
        switch (WeaponState.Current)
        {
            case WeaponStates.WeaponStart:
                _left = DelayBeforeUse;
                if (_left > 0f)
                    WeaponState.Change(WeaponStates.WeaponDelayBeforeUse);
                else
                    ShootRequest();
                break;
            case WeaponStates.WeaponDelayBeforeUse:
                _left -= seconds;
                if (_left <= 0f)
                    ShootRequest();
                break;
            case WeaponStates.WeaponUse:
                WeaponState.Change(WeaponStates.WeaponDelayBetweenUses);
                WaitForNextUse(seconds);
                break;
            case WeaponStates.WeaponDelayBetweenUses:
                WaitForNextUse(seconds);
                break;
            case WeaponStates.WeaponStop:
                WeaponState.Change(WeaponStates.WeaponIdle);
                break;
            case WeaponStates.WeaponInterrupted:
                TurnWeaponOff();
                WeaponState.Change(WeaponStates.WeaponIdle);
                break;
            default:
                ProcessReload(seconds);
                break;
        }
    }

    private void WaitForNextUse(float seconds)
    {
        _left -= seconds;
        if (_left > 0f)
            return;

        if (TriggerMode == TriggerModes.Auto && !_isTriggerReleased)
            ShootRequest();
        else
            TurnWeaponOff();
    }

    private void ShootRequest()
    {
        if (_isReloading || !TakeAmmunition())
            return;

        // What a frame came too late counts for the next use, or fast weapons would lose a shot a second.
        _left = TimeBetweenUses + MathF.Min(_left, 0f);
        WeaponState.Change(WeaponStates.WeaponUse);
        WeaponUse();
    }
}
