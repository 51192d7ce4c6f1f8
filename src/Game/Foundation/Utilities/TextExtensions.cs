using System.Text;

namespace Drovane.Foundation;

public static class TextExtensions
{
    /// <summary>For what a player typed, before it goes into a text with tags: none can begin in it.</summary>
    public static string AsLiteral(this string text) => text.Replace('<', '‹').Replace('>', '›');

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
