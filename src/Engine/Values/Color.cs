using System.Globalization;

namespace Drovane.Engine;

/// <summary>Red, green, blue and alpha from 0 to 1, alpha not multiplied in.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    public static readonly Color Clear = new(1f, 1f, 1f, 0f);

    /// <summary>The dark line around everything that matters.</summary>
    public static readonly Color Ink = FromHex(0x1b1430);

    public static Color FromHex(int rgb) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);

    /// <summary>Reads #rgb, #rgba, #rrggbb and #rrggbbaa, with or without the sign.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        if (text.StartsWith("#"))
            text = text[1..];
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;

        switch (text.Length)
        {
            case 3:
                bits = bits << 4 | 15;
                goto case 4;
            case 4:
                color = new((bits >> 12 & 15) / 15f, (bits >> 8 & 15) / 15f, (bits >> 4 & 15) / 15f, (bits & 15) / 15f);
                return true;
            case 6:
                bits = bits << 8 | 255;
                goto case 8;
            case 8:
                color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
                return true;
            default:
                return false;
        }
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Color Faded(float by) => this with { A = A * by };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public override string ToString() =>
        $"#{Byte(R):x2}{Byte(G):x2}{Byte(B):x2}" + (A < 1f ? $"{Byte(A):x2}" : "");

    private static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0f, 1f) * 255f);
}
