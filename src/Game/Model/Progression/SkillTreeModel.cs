using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The nodes a hero has learned. A node's number is its level × 10 plus its place in the level.</summary>
public sealed partial class SkillTreeModel
{
    public const string TutorialId = "SkillTree";

    public SkillTreeModel() { }

    public SkillTreeModel(int skillTreeId) => SkillTreeId = skillTreeId;

    [JsonProperty("I")] public int SkillTreeId { get; set; }

    [JsonProperty("L")] public List<int> Learned { get; set; } = [];

    /// <summary>The row of a node by its number.</summary>
    public SkillTreeData? GetSkillTreeData(int nodeId) => S.GameDataLoader.GameData.SkillTrees.Find(row =>
        row.Id == SkillTreeId && row.Level == nodeId / 10 && row.Index == nodeId % 10);
}
