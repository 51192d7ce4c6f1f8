namespace Drovane.Model.Progression;

/// <summary>How heroes' and pets' trees grow: in levels of one or two nodes.</summary>
internal static class SkillTreeRules
{
    public static bool CanLearn(List<int> learned, int level, int index, Func<int, bool> hasTwoNodes)
    {
        if (learned.Contains(level * 10 + index))
            return false;
        if (level == 0)
            return true;

        var below = (level - 1) * 10;
        if (!hasTwoNodes(level - 1))
            return learned.Contains(below);
        return hasTwoNodes(level) ? learned.Contains(below + index) : learned.Contains(below) || learned.Contains(below + 1);
    }
}
