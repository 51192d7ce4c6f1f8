using System.Text;

namespace Drovane.Engine;

/// <summary>Looks after everything under content/.</summary>
public static class Content
{
    /// <summary>Whether there is a text of that id, for the check.</summary>
    public static Func<string, bool>? HasText { get; set; }

    /// <summary>Loads everything, or what lies below one folder, and follows every reference, binding and method.</summary>
    /// <returns>One line for each fault, with its place.</returns>
    public static IReadOnlyList<string> Check(string folder = "") => new ContentCheck().Run(folder);

    /// <summary>Every element with its members and what they are for.</summary>
    public static string Reference()
    {
        var text = new StringBuilder("Object\n");
        foreach (var member in ObjectMembers.All.OrderBy(m => m.Name, StringComparer.Ordinal))
            text.Append($"  {member.Name}: {ObjectMembers.HelpFor(member.Name)}\n");
        foreach (var type in Classes.Elements.OrderBy(t => t.Name, StringComparer.Ordinal))
        {
            text.Append('\n').Append(type.Name).Append(Members.Of(type).IsNode ? ", an object of its own\n" : "\n");
            foreach (var member in Members.Of(type).Named.OrderBy(m => m.Name, StringComparer.Ordinal))
                Describe(text, member);
        }
        return text.ToString();
    }

    private static void Describe(StringBuilder text, Member member)
    {
        var form = member.ItemType is { } item && member.IsLink ? $"any number of {item.Name}" : member.IsLink ? member.Type.Name
            : member.Expected;
        text.Append($"  {member.Name}: {form}. {member.Authored.Help}{(member.Authored.Required ? " Required." : "")}".TrimEnd())
            .Append('\n');
    }
}
