using System.Collections;

namespace Drovane.Engine;

/// <summary>
/// Arrays and lists for what is found in one moment and of no use in the next, so that looking leaves no garbage. They are emptied
/// when objects are taken apart: a single forgotten collider would keep its whole room in memory.
/// </summary>
public static class Scratch
{
    private static readonly List<IList> Made = [];

    /// <summary>For a static field. What it holds is good for the same step only.</summary>
    public static T[] Array<T>(int length) where T : notnull => Note(new T[length]);

    /// <summary>For a static field. What it holds is good for the same step only.</summary>
    public static List<T> List<T>() where T : notnull => Note(new List<T>());

    internal static void Clear()
    {
        lock (Made)
            foreach (var one in Made)
                one.Clear();
    }

    private static T Note<T>(T one) where T : IList
    {
        lock (Made)
            Made.Add(one);
        return one;
    }
}
