namespace Drovane.Engine;

/// <summary>Turns all colours to one hue and keeps their light and shade. Keep and share one: drawings are baked anew for each.</summary>
/// <param name="hue">From 0 to 1 round the circle of colours, beginning at red.</param>
/// <param name="saturation">Multiplies how strong the colours are. White and grey stay.</param>
/// <param name="reachesSprites">Otherwise only particles, trails, lines and tints change.</param>
public sealed class Dye(float hue, float saturation = 1f, bool reachesSprites = true)
{
    private static readonly Palette AsDrawn = new("");

    private readonly Dictionary<Palette, Palette> _dyed = [];

    internal bool ReachesSprites => reachesSprites;

    public Color ReplaceHue(Color color)
    {
        var most = MathF.Max(color.R, MathF.Max(color.G, color.B));
        var span = MathF.Min(most, (most - MathF.Min(color.R, MathF.Min(color.G, color.B))) * saturation);
        return new(most - span * Lack(5f), most - span * Lack(3f), most - span * Lack(1f), color.A);
    }

    internal Palette Over(Palette? palette)
    {
        palette ??= AsDrawn;
        if (_dyed.TryGetValue(palette, out var dyed))
            return dyed;

        dyed = new Palette(palette.Name) { Dye = this };
        foreach (var (swatch, color) in palette.Swatches)
            dyed.Set(swatch, color);
        return _dyed[palette] = dyed;
    }

    // How little the hue has of a channel, by that channel's place among the six sectors of the circle.
    private float Lack(float sector)
    {
        var turn = (sector + hue * 6f) % 6f;
        return Math.Clamp(MathF.Min(turn, 4f - turn), 0f, 1f);
    }
}
