using System.Diagnostics.CodeAnalysis;

namespace Drovane.Engine;

/// <summary>Colours for particles: one, a gradient, anything between two of either, or any colour of a gradient.</summary>
/// <param name="IsAny">Each particle takes one place of the gradient for good.</param>
public sealed record ParticleColor(Gradient First, Gradient? Second = null, bool IsAny = false)
{
    private const string AnyOf = "any ";
    private const string Between = "..";

    private (Palette Palette, ParticleColor Color)? _exchanged;

    /// <summary>Reads "#f00", "0 #f00, 1 #fff0", "#f00..#ff0" and "any 0 #f00, 1 #0f0".</summary>
    public static bool TryParse(string text, [MaybeNullWhen(false)] out ParticleColor value)
    {
        value = null;
        var isAny = text.StartsWith(AnyOf, StringComparison.Ordinal);
        if (isAny)
            text = text[AnyOf.Length..];
        var dots = text.IndexOf(Between, StringComparison.Ordinal);
        var parse = TextForm<Gradient>.Parser!;
        if (!parse(dots < 0 ? text : text[..dots].Trim(), out var first))
            return false;

        Gradient? second = null;
        if (dots >= 0 && !parse(text[(dots + Between.Length)..].Trim(), out second))
            return false;

        value = new(first, second, isAny);
        return true;
    }

    /// <param name="time">0 to 1.</param>
    /// <param name="chance">The particle's own number from 0 to 1.</param>
    public Color At(float time, float chance) =>
        IsAny ? First.At(chance) : Second is null ? First.At(time) : Color.Lerp(First.At(time), Second.At(time), chance);

    /// <summary>The same with the named colours that a palette exchanges.</summary>
    public ParticleColor In(Palette? palette)
    {
        if (palette is null)
            return this;
        if (_exchanged is { } known && known.Palette == palette)
            return known.Color;

        var color = new ParticleColor(Exchange(First, palette), Second is null ? null : Exchange(Second, palette), IsAny);
        _exchanged = (palette, color);
        return color;
    }

    private static Gradient Exchange(Gradient gradient, Palette palette) =>
        new([.. gradient.Keys.Select(k => k with { Color = Palettes.Exchange(k.Color, palette) })], gradient.Steps);
}
