namespace Drovane.Run.Perks;

/// <summary>Perks that keep harm away, or undo it.</summary>
internal static class DefencePerks
{
    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["BlastSuit"] = (fighter, perk) => (fighter.IsBlastSuitPerk, fighter.BlastSuitPercentage) = (true, perk[0]),
        ["Turtle"] = (fighter, perk) => (fighter.IsTurtlePerk, fighter.TurtlePercentage) = (true, perk[0]),
        ["Adrenaline"] = (fighter, perk) => (fighter.IsAdrenalinePerk, fighter.AdrenalinePerkMaxPercentagePoints) = (true, perk[0]),
        ["BulletProof"] = (fighter, perk) =>
            (fighter.IsBulletProof, fighter.BulletProofMinimumChargeSpend, fighter.BulletProofConversionEfficiency) = (true, perk[0],
                perk[1]),
        ["Bandaid"] = (fighter, perk) => (fighter.IsBandaidPerk, fighter.BandaidPercentage) = (true, perk[0]),

        ["Sisu"] = (fighter, _) => fighter.IsSisuPerk = true,
        ["Fury"] = (fighter, perk) => (fighter.IsFury, fighter.FuryChance) = (true, perk[0]),
        ["SuperStressShot"] = (fighter, perk) =>
            (fighter.IsSuperStressShot, fighter.SuperStressShotShieldTimeMilliSeconds) = (true, perk[0] * 1000),
        ["ProtectiveMecha"] = (_, perk) => perk.Owner.AddMechaCharges(perk[0], isNewArmour: perk.IsSuper),

        ["SlowProjectiles"] = (fighter, perk) => fighter.EnableSlowProjectiles(perk[0]),
        ["DeflectionShield"] = (fighter, perk) =>
            (fighter.IsDeflectionShieldPerk, fighter.DeflectionShieldRadius, fighter.DeflectionShieldStrength) = (true, perk.Tenths(0),
                perk.Tenths(1)),
        ["StopBullets"] = (fighter, perk) =>
            (fighter.IsStopBulletsPerk, fighter.StopBulletsActiveTime, fighter.StopBulletsCooldownMin, fighter.StopBulletsCooldownMax)
            = (true, perk[0], perk[1], perk[2]),
        ["Confusion"] = (fighter, perk) =>
        {
            fighter.IsConfusion = true;
            fighter.ConfusionActiveTime = perk[0];
            fighter.ConfusionMinCooldown = perk[1];
            fighter.ConfusionMaxCooldown = perk[2];
            if (perk.Owner.OwnerRoomToRoomState is { } state)
                state.ConfusionCooldown = Rng.Range(perk[1], perk[2] + 1) * 1000;
        },
        ["TimeStop"] = (fighter, perk) => (fighter.TimeStopMovementPercentage, fighter.TimeStopProjectilePercentage) = (perk[0], perk[1]),
        ["RoadRunner"] = (fighter, perk) =>
            (fighter.RoadRunnerMovementPercentage, fighter.RoadRunnerProjectilePercentage) = (perk[0], perk[1]),
        ["Unstoppable"] = (fighter, perk) =>
            (fighter.IsUnstoppable, fighter.UnstoppableBaseHpPercent, fighter.UnstoppableSpeedIncreasePercent) = (true, perk[0], perk[1]),
        ["Corrupted"] = (fighter, perk) => (fighter.IsCorrupted, fighter.CorruptionMaxHealthReductionPercent) = (true, perk[0]),

        ["PersonalShield"] = (fighter, perk) =>
        {
            (fighter.IsPersonalShieldPerk, fighter.PersonalShieldSeconds) = (true, perk[0]);
            perk.Owner.Shields?.InitPersonalShield();
        },
        ["ShieldAura"] = (_, perk) => perk.Owner.Shields?.InitShieldAuraShield(perk[0]),
        ["AerialProtection"] = (fighter, perk) =>
            (fighter.IsAerialProtectionPerk, fighter.AerialProtectionDamageReductionPercentage) = (true, perk[0]),
        ["StealthCloak"] = (_, perk) => perk.Owner.Shields?.InitStealthCloakShield(perk[1], perk[0]),
        ["ShieldWard"] = (_, perk) => perk.Owner.Shields?.ActivateShieldWard(perk.Damage(0), perk.Damage(1), perk[3], perk[2]),
        ["Stealth"] = (fighter, perk) => (fighter.IsHeroStealth, fighter.HeroStealthSkillDurationMilli) = (true, perk[0]),
    };
}
