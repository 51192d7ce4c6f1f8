using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The nodes a pet has learned, numbered like a hero's.</summary>
public sealed partial class PetSkillTreeModel
{
    public PetSkillTreeModel() { }

    public PetSkillTreeModel(int skillTreeId) => SkillTreeId = skillTreeId;

    [JsonProperty("I")] public int SkillTreeId { get; set; }

    [JsonProperty("L")] public List<int> Learned { get; set; } = [];
}
