using Drovane.Kit;

namespace Drovane.Run.Weapons;

/// <summary>Holds a fighter's weapon and its trigger.</summary>
[Order(-50)]
public partial class CharacterHandleWeapon : CharacterAbility
{
    [Authored("What it holds at first.")] public Weapon? InitialWeapon { get; set; }

    public Weapon? CurrentWeapon { get; protected set; }

    /// <summary>Holds the trigger, or lets it go.</summary>
    public virtual void SetInput(bool isHeld) { }

    public virtual void ShootStart() { }

    public virtual void ShootStop() { }

    /// <summary>Takes a copy of another weapon, or nothing.</summary>
    public virtual void ChangeWeapon(Weapon? newWeapon, string weaponId) { }
}
