using Drovane.Run.Combat;
using Drovane.Run.Hazards;

namespace Drovane.Run.Weapons;

/// <summary>A slam that stuns the hero, unless it jumps.</summary>
public sealed class StunWeapon : Weapon
{
    [Authored("For how long.")] public float StunTime { get; init; } = 1f;
    [Authored("Sounds with each slam.")] public string SoundEffectOnSlam { get; init; } = "";

    [Authored("How far it is felt, below this object and switched off. Left out: everywhere.")] public AreaEffector? Area { get; init; }

    public override void Initialization()
    {
        base.Initialization();
        Area?.EffectAction = met => met.GetAbove<DrovaneCharacter>()?.StunIfGrounded(StunTime);
    }

    public override void WeaponUse()
    {
        base.WeaponUse();
        if (Area is null)
            DrovaneLevelManager.Player?.StunIfGrounded(StunTime);
        else
        {
            // It reaches whoever is there, once each time it is switched on.
            Area.Object.Active = false;
            Area.Object.Active = true;
        }
        Audio.PlayAt(SoundEffectOnSlam, Position);
    }
}
