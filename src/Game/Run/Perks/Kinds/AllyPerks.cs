using Drovane.Kit;
using Drovane.Run.Arena;
using Drovane.Run.Combat;
using Drovane.Run.Effects;

namespace Drovane.Run.Perks;

/// <summary>Perks that send others to do the work: allies, swarms, bubbles and bombs.</summary>
internal static class AllyPerks
{
    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["MagicBubble"] = (fighter, perk) =>
        {
            (fighter.IsMagicBubble, fighter.MagicBubbleHits) = (true, perk[0]);
            (fighter.MagicBubbleInterval, fighter.MagicBubbleDuration) = (perk.Seconds(1), perk.Seconds(2));
            RunPools.Prepare("MagicBubble", 5);
        },
        ["SuperMagicBubble"] = (fighter, _) => fighter.IsSuperMagicBubblePerk = true,
        ["Kaboom"] = (fighter, perk) =>
        {
            fighter.Kaboom = perk.On<Kaboom>();
            fighter.Kaboom.Initialize(new(perk[0], perk.Seconds(1), perk[2], perk[3], perk[4], perk.Damage(5)));
            fighter.AddDeathPerk(perk.Owner.OnKaboomDeath);
        },
        ["LocustSwarm"] = (fighter, perk) =>
        {
            fighter.LocustSwarm = perk.On<LocustSwarmPerk>();
            fighter.LocustSwarm.Init(perk.Seconds(0), perk.Seconds(1), perk[2], perk[3], perk[4]);
        },
        ["Regrowth"] = (fighter, perk) =>
        {
            fighter.IsRegrowth = true;
            fighter.RegrowthBlobDamage = perk[2];
            fighter.RegrowthMaxNumberOfBlobs = perk[3];
            fighter.RegrowthBlobOrbitRadius = perk.Tenths(4);
            fighter.RegrowthBlobAngularSpeed = perk[5];
            fighter.RegrowthBlobSpeedModifier = perk[6];
            perk.On<Regrowth>().Initialize(perk[0], perk.Seconds(1));
            RunPools.Prepare("GelatineBlobDrone", perk[3]);
        },
        ["Wisp"] = (fighter, perk) =>
        {
            (fighter.IsWispAlly, fighter.WispDamagePercent) = (true, perk[0]);
            // One that is there already has worked out its damage.
            fighter.WispCharacter?.ProjectileBaseDamage = perk.Damage(0);
            (fighter.WispCharacter ??= BringAlly(perk, "AllyWisp"))?.Object.Active = true;
        },
        ["MiniTurret"] = (fighter, perk) =>
        {
            (fighter.IsMiniTurret, fighter.MiniTurretSpawnDuration) = (true, perk.Seconds(0));
            fighter.MiniTurret ??= BringAlly(perk, "AllyMiniTurret");
            fighter.MiniTurretSpawnVfx ??= fighter.Bring<FollowTarget>("VFX_DeployMiniTurret")?.Object;
        },
    };

    private static DrovaneCharacter? BringAlly(Perk perk, string templateId)
    {
        var ally = perk.Owner.Perks.Bring<DrovaneCharacter>(templateId);
        if (perk.Owner.IsEnemyPlayer)
            ally?.InitAsEnemyPlayerAlly();
        AuraMaskRenderer.RegisterCharacter(ally);
        return ally;
    }
}
