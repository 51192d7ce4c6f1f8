using System.Text;

namespace Drovane.Foundation;

public static class TextExtensions
{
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
