using Drovane.Data;
using Drovane.Model.Features;

namespace Drovane.Model.Progression;

/// <summary>What a pet has learned: perks that it brings into runs.</summary>
public sealed class PetSkillTreeModel : SkillTreeBase
{
    public PetSkillTreeModel() { }

    public PetSkillTreeModel(int skillTreeId) => SkillTreeId = skillTreeId;

    protected override IReadOnlyList<ISkillData> Rows => S.GameData.PetSkillTrees;

    /// <summary>Players first hear of it when they have something to learn with.</summary>
    public static bool IsFeatureUnlocked() => FeatureSwitch.IsUnlocked(SkillTreeModel.TutorialId)
        && (S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.Ring) > 0
            || S.PlayerModel.PetCharactersModel.Items.Exists(pet => pet.SkillTreeModel is { Learned.Count: > 0 }));

    public PetSkillTreeData? GetSkillTreeData(int level, int index) => (PetSkillTreeData?)Find(level, index);

    /// <summary>The row of a skill by its number.</summary>
    public PetSkillTreeData? GetSkillTreeData(int nodeId) => (PetSkillTreeData?)Find(nodeId);

    public bool HasLearned(PetSkillTreeData row) => HasLearned(row.Level, row.Index);

    /// <summary>The pet went the other way at a fork below, so it can't come here without starting anew.</summary>
    public bool OnWrongPath(int level, int index)
    {
        if (level == 0 || HasLearned(level, index))
            return false;

        for (; Find(level, 1) is not null; level--)
            if (HasLearned(level, index == 1 ? 0 : 1))
                return true;
        return false;
    }
}
