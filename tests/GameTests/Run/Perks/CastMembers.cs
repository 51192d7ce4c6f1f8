using Drovane.Data;
using Drovane.GameTests.Data;

namespace Drovane.GameTests.Run.Perks;

/// <summary>Hands the player any hero or pet of the shipped tables.</summary>
internal static class CastMembers
{
    public static GameData Data { get; } = ShippedDataTests.Shipped;

    /// <summary>With its whole skill tree.</summary>
    public static void SelectHero(string id)
    {
        var tree = S.PlayerModel.CharactersModel.AddCharacter(id)!.SkillTreeModel!;
        foreach (var skill in tree.GetSkills())
            tree.Learn(skill.Level, skill.Index);
        S.PlayerModel.CurrentCharacter = id;
    }

    public static void SelectPet(string id, Func<PetSkillTreeData, bool> isLearned)
    {
        var tree = S.PlayerModel.PetCharactersModel.AddCharacter(id)!.SkillTreeModel!;
        tree.Reset();
        foreach (var skill in tree.GetSkills().Cast<PetSkillTreeData>().Where(isLearned))
            tree.Learn(skill.Level, skill.Index);
        S.PlayerModel.PetCharactersModel.SelectedPetCharacterId = id;
    }
}
