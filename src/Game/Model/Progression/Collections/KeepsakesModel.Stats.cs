using Drovane.Model.Run;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Progression;

// What keepsakes and their sets do. A few change what drops or what is offered, and are asked for by the run itself.
public sealed partial class KeepsakesModel : IStatsProvider
{
    private static readonly ModifierTypes[] AllEquipment =
    [
        ModifierTypes.ArmorHitPoints, ModifierTypes.WeaponBaseDamage, ModifierTypes.GearProjectileAttackDamage, ModifierTypes.DamageResistance,
    ];

    public List<StatModifier> GetStatModifiers()
    {
        List<StatModifier> stats = [];
        foreach (var keepsake in Items)
            if (keepsake.KeepsakeData is { BonusEffect: not (ModifierTypes.HealthKitDropChance or ModifierTypes.EquipmentDropChance) } row)
                stats.Add(new StatModifier(
                    row.BonusEffect is ModifierTypes.GloveDamageResistance or ModifierTypes.BootDamageResistance
                        ? ModifierTypes.DamageResistance
                        : row.BonusEffect,
                    row.BonusEffectValue * keepsake.Level, row.BonusEffectOperation, row.BonusEffectTarget));

        foreach (var set in S.GameData.KeepsakeSets)
        {
            if (set.BonusEffect == ModifierTypes.SuperPerkChance || GetSetStars(set.Id) is not (> 0 and var stars))
                continue;
            if (set.BonusEffect == ModifierTypes.Equipment)
                stats.AddRange(AllEquipment.Select(type => new StatModifier(type, stars * set.BonusEffectValue, set.BonusEffectOperation)));
            else
                stats.Add(new StatModifier(set.BonusEffect, stars * set.BonusEffectValue, set.BonusEffectOperation, set.BonusEffectTarget));
        }

        return stats;
    }

    /// <summary>In hundredths of a percent.</summary>
    public int GetHealthKitDropChance() => GetBonus(ModifierTypes.HealthKitDropChance);

    /// <summary>In hundredths of a percent.</summary>
    public int GetEquipmentDropChance() => GetBonus(ModifierTypes.EquipmentDropChance);

    /// <summary>How much more often super perks are offered.</summary>
    public int GetSuperPerkWeightIncrease()
    {
        foreach (var set in S.GameData.KeepsakeSets)
            if (set.BonusEffect == ModifierTypes.SuperPerkChance && GetSetStars(set.Id) is > 0 and var stars)
                return stars * set.BonusEffectValue / 100;
        return 0;
    }

    private int GetBonus(ModifierTypes effect)
    {
        foreach (var keepsake in Items)
            if (keepsake.KeepsakeData is { } row && row.BonusEffect == effect)
                return row.BonusEffectValue * keepsake.Level;
        return 0;
    }
}
