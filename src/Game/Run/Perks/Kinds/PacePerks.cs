namespace Drovane.Run.Perks;

/// <summary>Perks that make the gun fire faster at times.</summary>
internal static class PacePerks
{
    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["SustainedFire"] = (fighter, perk) =>
            (fighter.IsSustainedFirePerk, fighter.SustainedFirePercentagePerSecond, fighter.SustainedFireCap) = (true, perk[0], perk[1]),
        ["StressShot"] = (fighter, perk) => (fighter.IsStressShotPerk, fighter.StressShotPercentage) = (true, perk[0]),
        ["CrowdControl"] = (fighter, perk) => (fighter.IsCrowdControlPerk, fighter.CrowdControlPercentage) = (true, perk[0]),
        ["GuitarSolo"] = (fighter, perk) => (fighter.IsGuitarSolo, fighter.GuitarSoloAttackSpeedIncrease) = (true, perk[0]),
        ["Rampage"] = (fighter, perk) => (fighter.IsRampagePerk, fighter.RampageAttackSpeedIncreasePercent,
            fighter.RampageDamageReductionIncreasePercent) = (true, perk[0], perk[1]),
        ["Minigun"] = (fighter, perk) => (fighter.IsMinigunPerk, fighter.Minigun) = (true, new Minigun(perk[0], perk[1], perk[2], perk[3])),
        ["FieryWings"] = (fighter, perk) =>
        {
            fighter.IsFieryWings = true;
            fighter.FieryWingsModifier = perk[0];
            fighter.FieryWingsDelay = perk.Seconds(1);
            if (perk.Owner.GetBelow<Effects.FireBugFieryWings>() is null)
                fighter.Wear<Effects.FireBugFieryWings>("FieryWings");
        },
        ["Overdrive"] = (fighter, perk) => (fighter.SkillDurationIncreasePerKill, fighter.SkillDurationTotalCap) = (perk[0], perk[1]),
    };
}
