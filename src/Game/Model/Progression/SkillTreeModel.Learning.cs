using Drovane.Data;

namespace Drovane.Model.Progression;

public sealed partial class SkillTreeModel
{
    /// <summary>The rows of what the hero has learned.</summary>
    public IEnumerable<SkillTreeData> GetLearnedSkills() =>
        S.GameDataLoader.GameData.SkillTrees.Where(row => row.Id == SkillTreeId && HasLearned(row));

    public bool HasLearned(int level, int index) => Learned.Contains(level * 10 + index);

    public bool HasLearned(SkillTreeData row) => HasLearned(row.Level, row.Index);

    /// <summary>A node needs the one below it, or either of two if it stands alone above them. Stars and prices are not looked at.</summary>
    public bool CanLearn(int level, int index) => SkillTreeRules.CanLearn(Learned, level, index,
        place => S.GameDataLoader.GameData.SkillTrees.Exists(row => row.Id == SkillTreeId && row.Level == place && row.Index == 1));

    public void Learn(int level, int index)
    {
        if (!HasLearned(level, index))
            Learned.Add(level * 10 + index);
    }
}
