using Drovane.Model.Run;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Perks;

/// <summary>What pets do differently from heroes. All other perks of theirs work as they do for heroes.</summary>
internal static class PetPerks
{
    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["GutsyStunShotsPet"] = HitPerks.EnableGutsyStunShots,
        ["GhostShotsPet"] = FlightPerks.EnableGhostShots,
        ["HealingBullets"] = (pet, perk) =>
            (pet.IsHealingBullets, pet.HealingBulletsCount, pet.HealingBulletsAmount, pet.HealingBulletsCounter) = (true, perk[0], perk[1],
                0),
        ["Announcer"] = (pet, perk) =>
        {
            if (perk.IsNew)
                (pet.IsAnnouncerPerk, pet.AnnouncerBonusXp) = (true, perk[0]);
        },
        ["ChargingStation"] = (pet, perk) => (pet.IsChargingStation, pet.ChargingStationPercentage) = (true, perk[0]),
        ["Overcharged"] = (pet, perk) => (pet.IsOverCharged, pet.OverChargedPercentage) = (true, perk[0]),

        // It is the hero who heals better.
        ["HealingPerk"] = (_, perk) =>
        {
            if (perk.Owner.PetOwner is not { } hero)
                return;

            if (PerksManager.GetFor(hero) is { } perks)
                ((PetPerksManager)perk.Keeper).StrengthenHero(perks, new(ModifierTypes.HealingPerks, perk[0], OperationTypes.Percent));
            if (perk is { IsNew: true, IsPicked: true })
                hero.Heal((hero.Health?.MaximumHealth ?? 0).ApplyPercentage(perk[1]));
        },

        // The pet plants the banners one after the other; they strengthen its hero.
        ["MasterBanneret"] = (pet, _) => pet.IsMasterBanneretPerk = true,
        ["GreenBanner"] = ForHero((hero, perk) => hero.GreenBannerHealingBoost = perk[0]),
        ["BlueBanner"] = ForHero((hero, perk) => hero.BlueBannerDodgeBoost = perk[0]),
        ["WhiteBanner"] = ForHero((hero, perk) => hero.WhiteBannerExtraBulletDamage = perk[0]),
        ["RedBanner"] = ForHero((hero, perk) => hero.RedBannerAttackSpeedBoost = perk[0]),

        ["TreatHound"] = Sniff(PetHoundPerkType.TreatHound),
        ["GemHound"] = Sniff(PetHoundPerkType.GemHound),
        ["CoinHound"] = Sniff(PetHoundPerkType.CoinHound),
        ["MedalHound"] = Sniff(PetHoundPerkType.MedalHound),
        ["HeavenlyTreats"] = OutsideMatches((finds, perk) => finds.AddAngelHeavenlyTreatOfferPerk(perk.Row.Id, perk[0])),
        ["PupCup"] = (_, _) => { },
    };

    private static PerkEffect ForHero(Action<DrovaneCharacterPerks, Perk> effect) => (_, perk) =>
    {
        if (perk.Owner.PetOwner is { } hero)
            effect(hero.Perks, perk);
    };

    private static PerkEffect Sniff(PetHoundPerkType type) => OutsideMatches((finds, perk) => finds.AddHoundPerk(
        new PetHoundPerkData(type, perk[0], perk[1], [.. perk.Row.EffectsStats[2..6]], perk[6])));

    // Nothing is won in the arena but the match.
    private static PerkEffect OutsideMatches(Action<PetCorePerkModel, Perk> effect) => (_, perk) =>
    {
        if (S.PlayerModel.CoreGameModel is { IsArenaPvpMatch: false, PetCorePerkModel: { } finds })
            effect(finds, perk);
    };
}
