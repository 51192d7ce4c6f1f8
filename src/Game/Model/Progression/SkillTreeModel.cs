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
}
