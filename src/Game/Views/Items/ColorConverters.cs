using System.Globalization;

namespace Drovane.Views;

public static class ColorConverters
{
    /// <summary>Three, four, six or eight digits, with or without "#". Anything else is white.</summary>
    [Converter]
    public static Color GetColorFromHex(string? text)
    {
        var digits = text?.TrimStart('#') ?? "";
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        if (digits.Length == 6)
            digits += "ff";

        return digits.Length == 8 && uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgba)
            ? new Color(Channel(rgba >> 24), Channel(rgba >> 16), Channel(rgba >> 8), Channel(rgba))
            : Color.White;
    }

    private static float Channel(uint bits) => (bits & 0xff) / 255f;
}
