/*
 * Keeps the enabled blocks and sorts them into groups that are drawn as one. `Changed` updates the
 * list and marks the grouping as outdated, `Follow` then rebuilds it once for all changes, and
 * `Draw` lets only the first block of a group paint it.
 */
namespace Drovane.Engine;

/// <summary>Joins blocks into groups, anew whenever one comes, goes or begins to move.</summary>
internal static class Ground
{
    private static readonly List<Block> Blocks = [];
    private static readonly List<BlockGroup> Groups = [];
    private static bool _changed;

    public static void Changed(Block block)
    {
        _changed = true;
        if (!block.IsOn)
            Blocks.Remove(block);
        else if (!Blocks.Contains(block))
            Blocks.Add(block);
    }

    /// <summary>Called once before each picture.</summary>
    public static void Follow()
    {
        // `Watch` may call `Changed` within this loop. For a listed block that is on, the list
        // stays untouched, so the loop remains valid.
        foreach (var block in Blocks)
            block.Watch();
        if (!_changed)
            return;

        _changed = false;
        var before = Groups.ToArray();
        Groups.Clear();
        foreach (var block in Blocks)
            if (block.Sprite is not null)
                Join(block);
        // Cutting waits until all blocks have joined, since a piece depends on each block of its
        // group nearby. The old group hands over its unchanged pieces.
        foreach (var group in Groups)
            group.Cut(Array.Find(before, g => g.First == group.First) ?? Array.Find(before, g => g.Takes(group.First)));
    }

    public static void Draw(Block block, Painter painter, in View view)
    {
        if (block.Group?.First == block)
            block.Group.Draw(painter, view);
    }

    private static void Join(Block block)
    {
        var group = Groups.Find(g => g.Takes(block));
        if (group is null)
            Groups.Add(group = new BlockGroup(block));
        group.Blocks.Add(block);
        block.Group = group;
    }
}
