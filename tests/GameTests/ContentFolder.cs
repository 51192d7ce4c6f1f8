/*
 * Reads sheets and other texts from the content folder beside Drovane.slnx, and gives null for a
 * file that does not exist.
 */
namespace Drovane.GameTests;

/// <summary>The game's content as it stands in the repository.</summary>
internal static class ContentFolder
{
    private static readonly string Root = Find(new DirectoryInfo(AppContext.BaseDirectory));

    public static string? ReadSheet(string name) => ReadText($"GameData/{name}.csv");

    public static string? ReadText(string file) =>
        Path.Combine(Root, file) is var path && File.Exists(path) ? File.ReadAllText(path) : null;

    /// <summary>
    /// Climbs from parent to parent until it meets the solution file, so the tests must run from
    /// somewhere below it.
    /// </summary>
    private static string Find(DirectoryInfo folder) =>
        File.Exists(Path.Combine(folder.FullName, "Drovane.slnx")) ? Path.Combine(folder.FullName, "content") : Find(folder.Parent!);
}
