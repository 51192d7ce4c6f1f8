using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Effects;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Perks;

/// <summary>
/// How each element burns before perks change it. The numbers stand in rows of the perk tables that nobody can take; without
/// such a row, here.
/// </summary>
public static class PerkStatusEffects
{
    private static readonly HashSet<string> EffectsWithTypeInStats = ["DamageOverTime", "AreaDamageOverTime"];

    private static readonly Dictionary<string, DamageOverTimeType> TypeByEffect = new()
    {
        ["Flamethrower"] = DamageOverTimeType.Fire,
        ["PoisonTrail"] = DamageOverTimeType.Poison,
        ["IceNova"] = DamageOverTimeType.Ice,
        ["StaticCharge"] = DamageOverTimeType.Electric,
        ["ConductiveShots"] = DamageOverTimeType.Electric,
        ["Heatwave"] = DamageOverTimeType.Fire,
        ["FlameShield"] = DamageOverTimeType.Fire,
        ["Fireflies"] = DamageOverTimeType.Fire,
        ["Iceplosion"] = DamageOverTimeType.Ice,
        ["PlagueCloud"] = DamageOverTimeType.Poison,
        ["Thunderstorm"] = DamageOverTimeType.Electric,
    };

    private static readonly Dictionary<DamageOverTimeType, (string Id, List<int> Stats)> Rows = new()
    {
        [DamageOverTimeType.Poison] = ("PoisonStatusEffect", [6, 1000, 5000]),
        [DamageOverTimeType.Fire] = ("FireStatusEffect", [12, 250, 1250]),
        [DamageOverTimeType.Venom] = ("VenomStatusEffect", [DamageOverTimeProperties.InfiniteTicks, 1000, 5000]),
        [DamageOverTimeType.Electric] = ("ElectricStatusEffect", [6, 500, 2500, 500, 1500]),
        [DamageOverTimeType.Entropy] = ("EntropyStatusEffect", [4, 750, 12500, 3125, 20]),
        [DamageOverTimeType.Ice] = ("IceStatusEffect", [12, 750, 3750, 5000]),
    };

    public static bool IsStatusEffectPerk(string? perkId) => Rows.Values.Any(row => row.Id == perkId);

    public static string? GetStatusEffectPerkId(DamageOverTimeType type) => Rows.TryGetValue(type, out var row) ? row.Id : null;

    /// <summary>The row of the element that a perk sets hits on fire with, if it does.</summary>
    public static string? GetStatusEffectPerkId(PerksData? perk)
    {
        if (perk is null || IsStatusEffectPerk(perk.Id))
            return null;
        if (EffectsWithTypeInStats.Contains(perk.Effect))
            return perk.EffectsStats is [var type, ..] ? GetStatusEffectPerkId((DamageOverTimeType)type) : null;

        return TypeByEffect.TryGetValue(perk.Effect, out var fixedType) ? GetStatusEffectPerkId(fixedType) : null;
    }

    /// <summary>
    /// The values of the element that a perk sets hits on, as they are with that perk: times, milliseconds between them, damage, and
    /// what else it does. Empty for all others.
    /// </summary>
    public static IReadOnlyList<int> GetStats(PerksData? perk, GameData data)
    {
        if (GetStatusEffectPerkId(perk) is not { } id || data.GetPerk(id)?.EffectsStats is not { Count: > 2 } element)
            return [];

        List<int> stats = [.. element];
        if (EffectsWithTypeInStats.Contains(perk!.Effect) && perk.EffectsStats is [var type, var damage, ..])
        {
            stats[2] += damage;
            if ((DamageOverTimeType)type == DamageOverTimeType.Ice && perk is { Effect: "DamageOverTime", EffectsStats: [_, _, var pace, ..] })
                stats[3] += pace;
        }
        return stats;
    }

    /// <summary>With what that hero's stats add to elements.</summary>
    public static int ApplyElementalEffectDamageStat(int damage, DrovaneCharacter? hero)
    {
        var run = Maybe.PlayerModel?.CoreGameModel;
        var stats = hero is { IsEnemyPlayer: true } ? run?.EnemyPlayerStatsCalculator : run?.StatsCalculator;
        return damage.ApplyPercentage(10000 + (stats?.GetStatPercentage(ModifierTypes.ElementalEffectDamage) ?? 0));
    }

    /// <summary>An element as that hero has it. Nothing, and logged, for what is none.</summary>
    public static StatusEffect Get(DamageOverTimeType type, DrovaneCharacter? hero)
    {
        var run = Maybe.PlayerModel?.CoreGameModel;
        var baseDamage = hero is { IsEnemyPlayer: true } ? run?.EnemyPlayerBaseDamage : run?.BaseDamage;
        return Get(type, Maybe.GameData?.Perks, baseDamage ?? 0, damage => ApplyElementalEffectDamageStat(damage, hero));
    }

    /// <summary>An element as a pet of that strength has it.</summary>
    public static StatusEffect GetForPet(DamageOverTimeType type, int petBaseDamage) =>
        Get(type, Maybe.GameData?.PetPerks, petBaseDamage, static damage => damage);

    private static StatusEffect Get(DamageOverTimeType type, List<PerksData>? table, int baseDamage, Func<int, int> strengthen)
    {
        if (!Rows.TryGetValue(type, out var byDefault))
        {
            S.Log.Error($"Unable to find Perk Status Effect data for DoT type={type}");
            return default;
        }

        var stats = table?.Find(row => row.Id == byDefault.Id)?.EffectsStats ?? byDefault.Stats;
        var burning = new DamageOverTimeProperties(stats[0], strengthen(baseDamage.ApplyPercentage(stats[2])), stats[1] / 1000f, type);
        return type switch
        {
            DamageOverTimeType.Ice => new(burning, SlowdownPercent: stats[3]),
            DamageOverTimeType.Electric => new(burning, Shock: new(stats[3], stats[4] / 1000f)),
            DamageOverTimeType.Entropy => new(burning, NearbyDamage: strengthen(baseDamage.ApplyPercentage(stats[3])),
                NearbyRadius: stats[4] / 10f),
            _ => new(burning),
        };
    }
}
