using Drovane.Data;

namespace Drovane.Model.Progression;

public sealed partial class PetSkillTreeModel
{
    /// <summary>The row of a node by its number.</summary>
    public PetSkillTreeData? GetSkillTreeData(int nodeId) => S.GameDataLoader.GameData.PetSkillTrees.Find(row =>
        row.Id == SkillTreeId && row.Level == nodeId / 10 && row.Index == nodeId % 10);

    public bool CanLearn(int level, int index) => SkillTreeRules.CanLearn(Learned, level, index,
        place => S.GameDataLoader.GameData.PetSkillTrees.Exists(row => row.Id == SkillTreeId && row.Level == place && row.Index == 1));

    public void Learn(int level, int index)
    {
        if (!Learned.Contains(level * 10 + index))
            Learned.Add(level * 10 + index);
    }
}
