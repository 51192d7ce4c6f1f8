using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Drovane.Social;

/// <summary>
/// The hotel's staff, who keep a player company, in his language. The server knows them by English names with a mark behind, and lets
/// nobody else use that mark in any language.
/// </summary>
public static partial class StaffNames
{
    public const string Mark = "(staff)";

    /// <summary>What a player typed stays as it is.</summary>
    [return: NotNullIfNotNull(nameof(name))]
    public static string? Translate(string? name) => Staff().Match(name ?? "") is { Success: true, Groups: [_, var who, var number] }
        ? S.Localization.GetText("Staff.Mark", S.Localization.GetTextWithDefaultValue($"Staff.{who}", who.Value) + number)
        : name;

    /// <summary>The id of such a name, and of the face that goes with it. Null for a player.</summary>
    public static string? FindId(string? name) =>
        Staff().Match(name ?? "") is { Success: true, Groups: [_, var who, _] } ? $"Staff.{who}" : null;

    /// <summary>What the guild of that name says of itself.</summary>
    public static string TranslateAbout(string guildName, string about) =>
        Staff().Match(guildName) is { Success: true, Groups: [_, var who, _] }
            ? S.Localization.GetTextWithDefaultValue($"Staff.{who}.About", about)
            : about;

    /// <summary>The server would refuse it.</summary>
    public static bool HasMark(string name) => name.Contains(Mark, StringComparison.OrdinalIgnoreCase)
        || name.Contains(S.Localization.GetText("Staff.Mark", "").Trim(), StringComparison.OrdinalIgnoreCase);

    // There are more seats in a league than names, so some come with a number.
    [GeneratedRegex(@"^(.+?)( \d+)? \(staff\)$")]
    private static partial Regex Staff();
}
