using System.Text;

namespace Drovane.Foundation;

public static class TextExtensions
{
    /// <summary>For what a player typed, before it goes into a text with tags: none can begin in it.</summary>
    public static string AsLiteral(this string text) => text.Replace('<', '‹').Replace('>', '›');

    /// <summary>For a text that goes on where another began. Its other words keep their capitals, which German needs.</summary>
    public static string WithSmallInitial(this string text) => text == "" ? "" : char.ToLower(text[0]) + text[1..];

    /// <summary>HitPoints becomes hit_points, as the statistics want their names.</summary>
    public static string ToSnakeCase(this string text)
    {
        var result = new StringBuilder(text.Length + 8);
        for (var i = 0; i < text.Length; i++)
        {
            if (char.IsUpper(text[i]) && i > 0 && text[i - 1] != '_')
                result.Append('_');
            result.Append(char.ToLowerInvariant(text[i]));
        }
        return result.ToString();
    }
}
