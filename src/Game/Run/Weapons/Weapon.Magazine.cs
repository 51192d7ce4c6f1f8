using Drovane.Kit;

namespace Drovane.Run.Weapons;

// Magazine and reloading.
public partial class Weapon
{
    private bool _isReloading;

    [Authored("Must be loaded again after some uses.")] public bool MagazineBased { get; init; }

    [Authored("Rounds in a full magazine.")] public int MagazineSize { get; init; } = 30;

    [Authored("Rounds for one use.")] public int AmmoConsumedPerShot { get; init; } = 1;

    [Authored("Loads by itself when empty.")] public bool AutoReload { get; init; }

    [Authored("Seconds that loading takes.")] public float ReloadTime { get; init; } = 2f;

    public int CurrentAmmoLoaded { get; private set; }

    public virtual void InitiateReloadWeapon()
    {
        if (_isReloading)
            return;

        _isReloading = true;
        WeaponState.Change(WeaponStates.WeaponReloadStart);
    }

    private bool TakeAmmunition()
    {
        if (!MagazineBased)
            return true;

        if (CurrentAmmoLoaded >= 1)
        {
            CurrentAmmoLoaded -= AmmoConsumedPerShot;
            return true;
        }

        if (AutoReload)
            InitiateReloadWeapon();
        else
            WeaponState.Change(WeaponStates.WeaponReloadNeeded);
        return false;
    }

    private void ProcessReload(float seconds)
    {
        switch (WeaponState.Current)
        {
            case WeaponStates.WeaponReloadNeeded:
                Sound(WeaponReloadNeededSfx);
                LetOwnerGo();
                WeaponState.Change(WeaponStates.WeaponIdle);
                break;
            case WeaponStates.WeaponReloadStart:
                Sound(WeaponReloadSfx);
                LetOwnerGo();
                _left = ReloadTime;
                WeaponState.Change(WeaponStates.WeaponReload);
                break;
            case WeaponStates.WeaponReload when Owner is not { Condition.Current: CharacterCondition.Frozen }:
                _left -= seconds;
                if (_left <= 0f)
                    WeaponState.Change(WeaponStates.WeaponReloadStop);
                break;
            case WeaponStates.WeaponReloadStop:
                _isReloading = false;
                CurrentAmmoLoaded = MagazineSize;
                WeaponState.Change(WeaponStates.WeaponIdle);
                break;
        }
    }
}
