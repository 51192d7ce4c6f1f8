using Drovane.Run.Effects;
using Drovane.Run.Perks;

namespace Drovane.Run.Skills;

/// <summary>What a delirium shot may do.</summary>
public enum DeliriumType
{
    Fire = 0,
    Poison = 1,
    Ice = 2,
    Electric = 3,
    Entropy = 4,
    Stun = 5,
    Freeze = 6,
    Petrify = 7,
}

/// <summary>Draws the ailments of delirium shots: first a group by its weight, then one of the group.</summary>
public sealed class DeliriumTable(int elementalWeight = 16, int superWeight = 8, int stunWeight = 4)
{
    private static readonly DeliriumType[] Elemental = [DeliriumType.Fire, DeliriumType.Poison, DeliriumType.Ice, DeliriumType.Electric];
    private static readonly DeliriumType[] Stuns = [DeliriumType.Stun, DeliriumType.Freeze, DeliriumType.Petrify];

    public DeliriumType GetRandomDeliriumStatusEffect()
    {
        var total = elementalWeight + superWeight + stunWeight;
        if (total <= 0)
            return DeliriumType.Fire;

        var drawn = Rng.Range(0, total);
        if (drawn < elementalWeight)
            return Elemental[Rng.Range(0, Elemental.Length)];

        return drawn < elementalWeight + superWeight ? DeliriumType.Entropy : Stuns[Rng.Range(0, Stuns.Length)];
    }

    /// <summary>As strong as the hero's own perks make that element.</summary>
    public static DamageOverTimeProperties GetDeliriumDotProperties(DeliriumType type, DrovaneCharacterPerks perks) => type switch
    {
        DeliriumType.Fire => perks.GetDamageOverTimeProperties(DamageOverTimeType.Fire),
        DeliriumType.Poison => perks.GetDamageOverTimeProperties(DamageOverTimeType.Poison),
        DeliriumType.Ice => perks.GetDamageOverTimeProperties(DamageOverTimeType.Ice),
        DeliriumType.Electric => perks.GetDamageOverTimeProperties(DamageOverTimeType.Electric),
        DeliriumType.Entropy => perks.GetDamageOverTimeProperties(DamageOverTimeType.Entropy),
        _ => DamageOverTimeProperties.None,
    };
}
