using Drovane.Kit;

namespace Drovane.Run.Weapons;

/// <summary>Something a fighter shoots with.</summary>
[Order(10)]
public partial class Weapon : Component
{
    [Authored("Seconds between two uses.")] public float TimeBetweenUses { get; set; } = 1f;

    [Authored("Seconds from the trigger to the first use.")] public float DelayBeforeUse { get; set; }

    [Authored("Played with each use.")] public List<Particles> ParticleEffects { get; init; } = [];

    public Character? Owner { get; private set; }

    /// <summary>Looks to the left.</summary>
    public bool Flipped { get; protected set; }

    public int WeaponUseCount { get; protected set; }

    /// <summary>Degrees by which it is turned; its shots leave along its right axis.</summary>
    public float CurrentAngle => Rotation;

    public virtual void SetOwner(Character owner) => Owner = owner;

    public virtual void WeaponInputStart() { }

    public virtual void WeaponInputStop() { }

    public virtual void TurnWeaponOff() { }
}
