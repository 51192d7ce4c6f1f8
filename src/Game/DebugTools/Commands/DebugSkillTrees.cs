/*
 * Learns skills directly on the skill trees of the player's heroes and pets, without running a
 * command. Characters that have no tree are passed over.
 */
namespace Drovane.DebugTools;

/// <summary>Teaches skills without price or stars. The next command saves them.</summary>
public static class DebugSkillTrees
{
    public static void UnlockHeroSkillsBelow(int level)
    {
        foreach (var tree in S.PlayerModel.CharactersModel.Items.Select(hero => hero.SkillTreeModel))
            foreach (var skill in tree?.GetSkills().Where(skill => skill.Level < level) ?? [])
            {
                // Index 0 is learned first; index 1 follows only if it exists and the tree then
                // allows it.
                tree!.Learn(skill.Level, 0);
                if (tree.GetSkillTreeData(skill.Level, 1) is not null && tree.CanLearn(skill.Level, 1))
                    tree.Learn(skill.Level, 1);
            }
    }

    public static void UnlockPetSkills()
    {
        foreach (var tree in S.PlayerModel.PetCharactersModel.Items.Select(pet => pet.SkillTreeModel))
            foreach (var skill in tree?.GetSkills() ?? [])
                tree!.Learn(skill.Level, skill.Index);
    }
}
