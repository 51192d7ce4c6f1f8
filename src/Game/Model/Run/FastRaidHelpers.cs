using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.Model.Run;

/// <summary>Runs that are paid without being played. These rules pick the same rows as a played run.</summary>
public static partial class FastRaidHelpers
{
    private static GameData GameData => S.GameDataLoader.GameData;

    public static List<SkillTreeData> GetSkillTreeRows(CharacterItemModel hero) =>
        hero.SkillTreeModel is { } tree ? GameData.SkillTrees.FindAll(row => row.Id == tree.SkillTreeId) : [];

    /// <summary>The cage for this difficulty; the last one for any beyond.</summary>
    public static GachaBoxData? GetPetCage(int difficulty)
    {
        var cages = GameData.GachaBoxes.FindAll(row => row.Tag == "PetCage");
        return cages.ElementAtOrDefault(Math.Min(Math.Max(difficulty, 0), cages.Count - 1));
    }
}
