using Drovane.Model.Run;

namespace Drovane.Model.Progression;

/// <summary>What owned skins strengthen, worn or not.</summary>
public enum SkinBoostType
{
    Attack = 0,
    Health = 1,
    PlayerXp = 2,
}

public sealed partial class SkinsModel : IStatsProvider
{
    /// <summary>What all owned skins give together.</summary>
    public int GetWardrobeBonus(SkinBoostType boostType) =>
        Skins.Sum(wearer => wearer.Value.Sum(skin => GetWardrobeBonus(skin, wearer.Key, boostType)));

    public static int GetWardrobeBonus(string skin, string owner, SkinBoostType boostType) =>
        S.GameData.GetSkin(skin, owner) is { } row && S.GameData.SkinBoosts.Find(boost => boost.Rarity == row.Rarity) is { } boost
            ? boost.Effect.GetValueOrDefault($"{row.Type}{boostType}")
            : 0;

    public List<StatModifier> GetStatModifiers()
    {
        List<StatModifier> stats = [];
        if (GetWardrobeBonus(SkinBoostType.Attack) is > 0 and var attack)
            stats.Add(new(StatModifier.ModifierTypes.BaseAttackDamage, attack));
        if (GetWardrobeBonus(SkinBoostType.Health) is > 0 and var health)
            stats.Add(new(StatModifier.ModifierTypes.HitPoints, health));
        return stats;
    }
}
