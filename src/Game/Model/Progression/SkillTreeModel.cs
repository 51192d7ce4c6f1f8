using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Model.Run;

namespace Drovane.Model.Progression;

/// <summary>What a hero has learned. Most skills strengthen the hero, some every hero of the player.</summary>
public sealed class SkillTreeModel : SkillTreeBase, IStatsProvider
{
    public const string TutorialId = "SkillTree";

    // Of the skills marked so, only the one learned last counts.
    private const string Latest = "Latest";

    public SkillTreeModel() { }

    public SkillTreeModel(int skillTreeId) => SkillTreeId = skillTreeId;

    protected override IReadOnlyList<ISkillData> Rows => S.GameData.SkillTrees;

    public static bool IsFeatureUnlocked() => FeatureSwitch.IsUnlocked(TutorialId);

    public SkillTreeData? GetSkillTreeData(int level, int index) => (SkillTreeData?)Find(level, index);

    /// <summary>The row of a skill by its number.</summary>
    public SkillTreeData? GetSkillTreeData(int nodeId) => (SkillTreeData?)Find(nodeId);

    public bool HasLearned(SkillTreeData row) => HasLearned(row.Level, row.Index);

    /// <summary>The rows of what the hero has learned, in the order of the table.</summary>
    public IEnumerable<SkillTreeData> GetLearnedSkills() =>
        S.GameData.SkillTrees.Where(row => row.Id == SkillTreeId && HasLearned(row));

    public SkillTreeData? GetSkillTaggedLatest()
    {
        SkillTreeData? latest = null;
        foreach (var nodeId in Learned)
            if (GetSkillTreeData(nodeId) is { Param: Latest } row)
                latest = row;
        return latest;
    }

    public List<StatModifier> GetStatModifiers() => GetStatModifiers(useAllHeroes: false);

    /// <param name="useAllHeroes">Only what strengthens every hero.</param>
    public List<StatModifier> GetStatModifiers(bool useAllHeroes)
    {
        List<StatModifier> stats = [];
        SkillTreeData? latest = null;
        foreach (var nodeId in Learned)
        {
            if (GetSkillTreeData(nodeId) is not { } row || (useAllHeroes && !row.AllHeroes))
                continue;
            if (row.Param == Latest)
                latest = row;
            else
                stats.AddRange(GetStats(row));
        }

        if (latest is not null)
            stats.AddRange(GetStats(latest));
        return stats;
    }

    private static List<StatModifier> GetStats(SkillTreeData row) =>
        StatsCalculatorHelper.GetStat(row.Effect, row.Param, row.Value1, row.Value2);
}
