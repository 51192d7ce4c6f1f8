using Drovane.Data;

namespace Drovane.Model.Run;

// Bonuses from the player's other heroes, pets and collections. Players who meet in the arena carry these with them.
public partial class DrovaneStatsCalculator
{
    private static readonly int[] StarsOfPetHitPoints = [5, 7, 9];
    private static readonly int[] StarsOfPetDamage = [6, 8, 10];

    /// <summary>Promotions of other heroes that help everybody.</summary>
    public static List<StatModifier> ComputeAllHeroesCharacterPromotionBonuses(string? excludeCharacterId)
    {
        List<StatModifier> stats = [];
        foreach (var row in S.GameData.CharacterPromotions)
            if (row.AllHeroes && row.Id != excludeCharacterId && S.PlayerModel.CharactersModel.Get(row.Id) is { } hero
                && hero.Level > row.Level)
                stats.Add(ToStat(row));
        return stats;
    }

    /// <summary>Skills that help everybody, whoever learned them.</summary>
    public static List<StatModifier> ComputeAllHeroesSkillTreeBonuses()
    {
        List<StatModifier> stats = [];
        foreach (var hero in S.PlayerModel.CharactersModel.Items)
            if (hero.SkillTreeModel is { } tree)
                stats.AddRange(tree.GetStatModifiers(useAllHeroes: true));
        return stats;
    }

    public static int ComputePetBonusHp() => SumOverPets(row => row.HeroBaseHitPoints, StarsOfPetHitPoints);

    public static int ComputePetBonusDamage() => SumOverPets(row => row.HeroBaseDamage, StarsOfPetDamage);

    // Each pet adds more and more, the further its stars have come.
    private static int SumOverPets(Func<PetCharacterData, List<int>> steps, int[] starsNeeded)
    {
        var sum = 0;
        foreach (var pet in S.PlayerModel.PetCharactersModel.Items)
            if (pet.PetCharacterData is { } row)
                for (var i = 0; i < Math.Min(steps(row).Count, starsNeeded.Length) && pet.Stars >= starsNeeded[i]; i++)
                    sum += steps(row)[i];
        return sum;
    }

    private static StatModifier ToStat(CharacterPromotionData row) =>
        new(row.Effect, row.EffectValue, row.EffectOperation, row.EffectTarget);
}
