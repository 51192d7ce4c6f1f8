namespace Drovane.Engine;

/// <summary>A colour of a drawing: written out, or a swatch that palettes replace by its name.</summary>
internal readonly record struct ArtColor(string? Swatch, Color Color)
{
    public Color In(Palette? palette)
    {
        var own = Swatch is not null && palette is not null && palette.Find(Swatch, out var other) ? other : Color;
        return palette?.Dye is { ReachesSprites: true } dye ? dye.ReplaceHue(own) : own;
    }
}

internal readonly record struct ArtStop(float Offset, ArtColor Color, float Opacity);

/// <summary>A gradient over the box of the shape it fills: from one point to another, or from a middle outwards.</summary>
internal sealed record ArtGradient(bool IsRadial, Vector2 From, Vector2 To, float Radius, IReadOnlyList<ArtStop> Stops);

/// <summary>How a shape is filled or drawn as a line.</summary>
internal sealed record ArtPaint
{
    public ArtColor? Fill { get; init; } = new(null, Color.Black);
    public ArtGradient? Gradient { get; init; }
    public ArtColor? Stroke { get; init; }
    public float StrokeWidth { get; init; } = 1f;
    public bool RoundCaps { get; init; }
    public bool EvenOdd { get; init; }
    public float Opacity { get; init; } = 1f;

    /// <summary>A tube: nothing but its stroke.</summary>
    public bool IsLine => Fill is null && Gradient is null;
}
