namespace Drovane.Run.Weapons;

/// <summary>The gun of a hero. Perks raise its counters; each use gives the whole pattern.</summary>
public partial class PlayerWeapon : ShotgunWeapon
{
    public virtual void StartRevengeMuzzleFlash() { }

    public virtual void StartSpecialEffect() { }

    /// <summary>No recoil any more.</summary>
    public virtual void SuppressKnockback() { }
}
