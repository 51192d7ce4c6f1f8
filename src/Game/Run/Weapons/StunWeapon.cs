namespace Drovane.Run.Weapons;

/// <summary>A slam that stuns the hero, unless it jumps.</summary>
public sealed class StunWeapon : Weapon
{
    [Authored("For how long.")] public float StunTime { get; init; } = 1f;
    [Authored("Sounds with each slam.")] public string SoundEffectOnSlam { get; init; } = "";

    public override void WeaponUse()
    {
        base.WeaponUse();
        DrovaneLevelManager.Player?.StunIfGrounded(StunTime);
        Audio.PlayAt(SoundEffectOnSlam, Position);
    }
}
