using Drovane.Run.Effects;
using Drovane.Run.Weapons;

namespace Drovane.Run.Perks;

/// <summary>Perks that bring helpers: things that fly, stand, drift and bite for their owner.</summary>
internal static class HelperPerks
{
    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["Drone"] = (fighter, perk) =>
            fighter.AddDamageOverTimeDrone((DamageOverTimeType)perk[0], perk.Tenths(1), perk[2], perk.ElementalDamage(3)),
        ["AttackDrones"] = (fighter, perk) => fighter.EnableAttackDrones(perk.Damage(0), perk[1]),
        ["CryoShield"] = (fighter, perk) =>
        {
            (fighter.CryoShieldMobFreezeProperties, fighter.CryoShieldBossFreezeProperties) = (new(perk.Seconds(5), 0),
                new(perk.Seconds(6), 0));
            fighter.IsCryoShieldPerk = true;
            fighter.CryoShieldChance = perk[0];
            fighter.CryoShieldMax = perk[1];
            fighter.CryoShieldRadius = perk.Tenths(2);
            fighter.CryoShieldSpeed = perk[3];
            fighter.CryoShieldSpeedModifier = perk[4];
            fighter.AddDeathPerk(perk.Owner.OnDeathCryoShield);
        },

        ["Turret"] = (fighter, perk) =>
        {
            fighter.Turret ??= fighter.Bring<Turret>("Turret");
            fighter.Turret?.Initialize(perk.Owner, perk.Damage(0), 1000f / perk[1], perk[2]);
            RunPools.Prepare(DrovaneProjectile.ShrapnelPool, 10);
        },
        ["PlantTurret"] = (_, perk) =>
            perk.On<PlantTurretPerk>().Initialize(perk.Seconds(0), perk[1], perk[2] / 10000f, perk.Seconds(3), perk[4]),
        ["Decoy"] = (fighter, perk) =>
        {
            fighter.Decoy ??= fighter.Bring<Decoy>("Decoy");
            fighter.Decoy?.InitializeAsPerk(perk.Owner, perk[0], perk[1]);
        },

        ["Grenade"] = (fighter, perk) =>
        {
            (fighter.GrenadeRadius, fighter.GrenadeDamage) = (perk[0], perk.Damage(1));
            (fighter.IsGrenadePerk, fighter.GrenadeThrowInterval) = (true, perk.Seconds(2));
            RunPools.Prepare("Grenade", 3);
        },
        ["FloatingMines"] = (fighter, perk) =>
        {
            (fighter.FloatingMinesSmallRadius, fighter.FloatingMinesSmallDamage) = (perk.Tenths(0), perk.Damage(1));
            (fighter.FloatingMinesLargeRadius, fighter.FloatingMinesLargeDamage) = (perk.Tenths(2), perk.Damage(3));
            fighter.IsFloatingMinesPerk = true;
            fighter.FloatingMinesSpawnInterval = perk.Seconds(4);
            fighter.FloatingMinesLifeTime = perk.Seconds(5);
            RunPools.Prepare("FloatingMine", 3);
        },
        ["HotBlood"] = (fighter, perk) =>
            (fighter.IsHotBloodPerk, fighter.HotBloodRadius, fighter.HotBloodDamagePerTick, fighter.HotBloodInterval,
            fighter.HotBloodSeconds) = (true, perk.Tenths(0), perk.Damage(1), perk.Seconds(2), perk[3]),

        ["StaticCharge"] = (fighter, perk) =>
        {
            fighter.AddSpecialDamageOverTime(DamageOverTimeType.Electric, perk.ElementalDamage(0));
            perk.On<StaticCharge>().Initialize(perk.Tenths(1), perk.Seconds(2), perk.ElementalDamage(3));
            RunPools.Prepare("PlayerBulletVFX_StaticCharge", 8);
        },
        ["Flamethrower"] = (fighter, perk) =>
        {
            fighter.AddSpecialDamageOverTime(DamageOverTimeType.Fire, perk.ElementalDamage(0));
            if (fighter.Bring<Flamethrower>("Flamethrower") is not { } flame)
                return;

            flame.Initialize(perk.Owner, perk.Tenths(1), perk.Tenths(2), perk.ElementalDamage(3), perk.Seconds(4));
            flame.Object.Active = true;
        },
        ["Flatulence"] = (_, perk) =>
        {
            perk.Owner.Flatulence = perk.On<Flatulence>();
            perk.Owner.Flatulence.Initialize(perk.Seconds(0), perk.Damage(1), perk.Tenths(2), perk.Tenths(3));
        },

        ["Grounding"] = (fighter, perk) =>
        {
            fighter.IsGroundingPerk = true;
            fighter.GroundingNotAirborneBonus = perk[0];
            fighter.GroundingStandingStillBonus = perk[1];
            fighter.Grounding ??= fighter.Wear<Grounding>("Grounding");
            fighter.Grounding?.StandingStillSeconds = perk.Seconds(2);
        },
        ["Acclimation"] = (fighter, perk) =>
        {
            fighter.Acclimation = new(perk[0], perk[1], perk[2], perk[3], perk[4]);
            perk.On<AcclimationEffect>();
        },
        ["Petrify"] = (fighter, perk) =>
        {
            (fighter.IsPetrify, fighter.Petrify) = (true, perk.On<PetrifyPerk>());
            fighter.Petrify.Init(new(perk.Tenths(0), perk[1], perk[2], perk[3], perk.Seconds(4), perk.Seconds(5), perk[6] == 1));
            RunHud.Current.InitForegroundEffectBar();
        },
        ["Polymorph"] = (fighter, perk) =>
        {
            fighter.Polymorph ??= fighter.Bring<Polymorph>("Polymorph");
            if (fighter.Polymorph is not { } orbs)
                return;

            orbs.Object.Active = true;
            orbs.Initialize(perk.Owner, perk.Tenths(0), perk[1], perk[2], perk[3], perk[4], perk.Damage(5), perk.Tenths(6));
        },
        ["ViciousFlock"] = (_, perk) => perk.On<ViciousFlock>().Initialize(perk.Seconds(0), perk.Seconds(1), perk.Damage(2), perk[3]),
    };
}
